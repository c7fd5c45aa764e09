namespace Tivane.Art.Catalogue;

/// <summary>
/// The pictures of each file of the catalogue, as separate functions: so the builder can find out which code the pictures of a file depend on. A new
/// file has to be added here.
/// </summary>
public static class Rooms
{
    public static readonly IReadOnlyList<Func<IEnumerable<Picture>>> All =
    [
        static () => ShopPictures.All,
        static () => ButtonPictures.All, static () => FramePictures.All, static () => ControlPictures.All, static () => IconPictures.All,
        static () => ShapePictures.All, static () => ParticlePictures.All, static () => BackgroundPictures.All, static () => TitlePictures.All,
        static () => IdolPictures.All, static () => ItemPictures.All, static () => LoginBonusPictures.All, static () => HomePictures.All,
        static () => DormitoryPictures.All, static () => NewsPictures.All, static () => LivePictures.All, static () => StagePictures.All,
        static () => SongFilms.Stills, static () => MiniCharacterPictures.All, static () => MiniCharacterThings.All, static () => CardPictures.All,
        static () => GlassPictures.All, static () => JacketPictures.All, static () => SongPictures.All, static () => SportsDayPictures.All,
        static () => LoadingPictures.All, static () => ClubPictures.All, static () => StandPictures.All, static () => FeedPictures.All, static () => PassPictures.All, static () => BagPictures.All,
        static () => HelpPictures.All, static () => ScenarioPictures.All, static () => StoryMenuPictures.All, static () => StorySigns.All,
        static () => OwnedCardPictures.All, static () => ResultPictures.All, static () => OverHomePictures.All, static () => EventPictures.All,
        static () => BookPictures.All, static () => TrainingPictures.All,
        static () => LotteryPictures.All, static () => LotteryShowPictures.All,
        static () => NotebookPictures.All,
    ];
}
