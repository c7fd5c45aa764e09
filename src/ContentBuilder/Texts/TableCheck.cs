/*
 * Checks that the server's tables refer only to texts and assets that exist, and words the advice
 * for each gap. Check finds the folders of the server's tables among the sources and hands each to
 * MasterCheck.Find, together with the ids of all readable texts, the known paths and the table of
 * needed assets. Each entry of that table names a server table, a column, a hint and one or more
 * functions that turn an id into a path. A function returns an empty path where a row needs no
 * file, as for headings.
 */
using Tivane.Engine;
using Tivane.SampleServer;

namespace Tivane.ContentBuilder;

/// <summary>Runs the sample server's own check of its tables and of the accounts prepared for testing.</summary>
public sealed class TableCheck : IContentCheck
{
    /// <summary>
    /// Compared with the result of AssetPath.FolderOf as a whole, so the slash at the end is part
    /// of the match.
    /// </summary>
    private const string Folder = "Server/";
    /// <summary>
    /// Shared by the normal and the enhanced card, because both ids lead to a large card icon made
    /// from a scene.
    /// </summary>
    private const string CardScene =
        "add its scene to src/ContentBuilder/Art/scenes.txt: 100102 is scene 12, 110102 is scene 112, and each idol has up to nine";
    /// <summary>
    /// The hint for the four tables with a ScenarioId. The {0} marks the place of the id, as in the
    /// hints for songs and radio shows.
    /// </summary>
    private const string StoryFile = "write content/Stories/{0}-title.story, or take the row away";

    /// <summary>For each table of the server, the assets that the game loads by an id in its rows, and what to do if one is missing.</summary>
    public static readonly IReadOnlyList<NeededAsset> Assets =
    [
        new("Music", "MusicId", "write the song into content/Songs, with the cue LiveMusic/{0}", static id => $"Server/Chart/{id}.json"),
        new("Music", "MusicId", "name a cover: one of those in Jacket.cs, or the number of a scene in src/ContentBuilder/Art/scenes.txt",
            PathHelper.JacketNamePath),
        new("Music", "Stage", "name an existing stage, or draw it in Art/Live/Stage.cs", PathHelper.StageNamePath),
        new("Music", "Floor", "name an existing floor, or draw it in Art/Live/StageFloor.cs", PathHelper.FloorNamePath),
        new("Card", "CardId", CardScene, PathHelper.LargeCardIconPath),
        new("Card", "EnhancedCardId", CardScene, PathHelper.LargeCardIconPath),
        new("Card", "DressId", "name an existing dress, or add it to MiniCharacterPictures.Dressed", MiniCharacterHelper.GetCharacterPath),
        new("Card", "EnhancedDressId", "name an existing dress, or add it to MiniCharacterPictures.Dressed", MiniCharacterHelper.GetCharacterPath),
        new("Idol", "CharacterId", "describe her in src/ContentBuilder/Art/cast.txt", PathHelper.SmallCharacterImagePath),
        new("Item", "ItemId", "draw it in Art/Pictures/Item.cs, with this number in ItemKind", PathHelper.ItemIconPath),
        new("ShopGoods", "Image", "name an item, or draw a picture in ShopPictures.cs", PathHelper.ItemIconPath, PathHelper.LimitItemIconPath),
        new("LotteryTheme", "ThemeId", "name three idols who stand in it, and give its lottery a colour in LotteryPictures.cs", PathHelper.GachaKeyVisualPath),
        new("BannerStruct", "Banner", "draw it in NewsPictures.cs", PathHelper.BennerNamePath),
        new("Announcement", "AnnouncementId", "draw it in NewsPictures.cs", PathHelper.AnnouncementBackGroundImagePath),
        new("PointEvent", "EventId", "write the scene of the event's screen, like Event800000001View.scene", static id => $"Tivane/View/Event/Event{id}View.scene"),
        new("PointEvent", "EventId", "write the class of the event's screen, with a Context, like Event800000001View.cs", static id =>
            typeof(TivaneConfig).Assembly.GetType($"Tivane.Event{id}View+Context") is null ? $"src/Client/social/events/Event{id}View.cs" : ""),
        .. from key in (string[])[EventHelper.homeKey, EventHelper.liveKey, EventHelper.logoKey]
           select new NeededAsset("PointEvent", "EventId", "draw the event's pictures in EventPictures.cs", id => PathHelper.EventIconPath(id, key)),
        new("EventStory", "EventId", "draw the event in StoryMenuPictures.cs", PathHelper.EventScenarioButtonImagePath),
        new("Still", "StillId", "draw it in Art/Cards/Still.cs", PathHelper.StillLargePath),
        new("RadioShow", "ShowId", "write content/Radio/{0}-title.radio, or take the row away", static id => Script("radio" + id)),
        // Rows with an id of less than nine digits are headings, which have no story file.
        new("Scenario", "ScenarioId", StoryFile, static id => id.Length < 9 ? "" : Script(id)),
        new("SideStory", "ScenarioId", StoryFile, Script), new("SecretStory", "ScenarioId", StoryFile, Script),
        new("EventStory", "ScenarioId", StoryFile, Script),
    ];

    /// <summary>
    /// Many sources lie in the same folder, so Distinct keeps a folder from being checked, and its
    /// mistakes from being reported, once per file. Without a source in the server's folder there
    /// is nothing to report. The query runs only when its result is enumerated, and it collects the
    /// text ids anew for each folder.
    /// </summary>
    public IEnumerable<Problem> Check(IReadOnlyList<SourceFile> texts, IReadOnlySet<string> paths) =>
        from folder in texts.Where(static text => AssetPath.FolderOf(text.Path) == Folder).Select(static text => Path.GetDirectoryName(text.File)!)
            .Distinct()
        from mistake in MasterCheck.Find(folder, TextFiles.IdsIn(texts), Assets, paths)
        select new Problem(mistake.File, mistake.Line, mistake.Message);

    /// <summary>
    /// Radio shows share this folder with stories and differ by a prefix: show 7 needs
    /// Server/Script/radio7.json. Several entries above pass this method itself as their path
    /// function, so it has to keep taking just the id.
    /// </summary>
    private static string Script(string storyId) => $"Server/Script/{storyId}.json";
}
