namespace Tivane.Art.Catalogue;

/// <summary>The rooms of the catalogue, each by itself: what the code of one can't reach, its pictures don't depend on.</summary>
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
