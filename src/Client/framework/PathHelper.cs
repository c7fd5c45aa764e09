namespace Tivane;

/// <summary>The paths of all kinds of content. They must match the files on the content server.</summary>
public static class PathHelper
{
    public static string SmallCardIconPath(string id) => CardPath("Small", id, 1);
    public static string MiddleCardIconPath(string id) => CardPath("Middle", id, 1);
    public static string LargeCardIconPath(string id) => CardPath("Large", id, 1);

    /// <summary>The path of the large card picture without its frame.</summary>
    public static string LargeNoFrameCardIconPath(string id) => CardPath("Large", id, 2);

    /// <summary>The path of the large card picture that shows only the character, without frame and background.</summary>
    public static string LargeCardCharacterOnlyIconPath(string id) => CardPath("Large", id, 3);

    /// <param name="size">The size of the picture: Large, Middle or Small.</param>
    /// <param name="decoration">1 for the picture with its frame, 2 without the frame, 3 for only the character.</param>
    public static string CardPath(string size, string id, int decoration) => $"Tivane/Card/{size}/{id}/card_0{decoration}.png";

    public static string SmallCharacterImagePath(string characterId) => $"Tivane/Common/Image/Idol/{characterId}.png";
    public static string JacketNamePath(string name) => $"Tivane/Jacket/{name}/{name}.png";

    /// <summary>The picture of a song's vinyl record, which belongs to its jacket picture.</summary>
    public static string JacketRecordPath(string name) => $"Tivane/Jacket/{name}/record.png";

    /// <summary>The background picture that the jukebox shows behind a song, in the colours of its jacket.</summary>
    public static string JacketRoomPath(string name) => $"Tivane/Jacket/{name}/room.png";
    public static string EventJacketNamePath(string name) => $"Tivane/View/Event/Image/Jacket/{name}.png";
    public static string StageNamePath(string name) => $"Tivane/Stage/{name}/{name}.png";
    public static string FloorNamePath(string id) => $"Tivane/Stage/Floor/{id}.png";
    public static string ItemIconPath(string itemId) => $"Tivane/Item/Frame/{itemId}.png";

    /// <summary>The picture of a special offer in the shop.</summary>
    public static string LimitItemIconPath(string itemId) => $"Tivane/Event/Shop/{itemId}/{itemId}.png";

    /// <summary>The picture of a banner on the home screen.</summary>
    public static string BennerNamePath(string bannerId) => $"Tivane/Event/Whiteboard/{bannerId}/Image/banner.png";
    public static string GachaKeyVisualPath(string gachaId) => $"Tivane/GachaKeyVisual/{gachaId}/{gachaId}.png";
    public static string GachaSelectTabPath(string categoryName) => $"Tivane/View/Gacha/Image/Frame/frame_tab_{categoryName}_select.png";
    public static string GachaUnSelectTabPath(string categoryName) => $"Tivane/View/Gacha/Image/Frame/frame_tab_{categoryName}_unselected.png";
    public static string EventScenarioButtonImagePath(string eventId) => $"Tivane/Event/Scenario/{eventId}/Image/Button/btn_event.png";
    public static string EventScenarioBackGroundImagePath(string eventId) => $"Tivane/Event/Scenario/{eventId}/Image/Background/background.png";
    public static string ScenarioPartImagePath(string partId) => $"Tivane/View/Scenario/Part/{partId}.png";
    public static string ScenarioPartBackGroundImagePath(string partId) => $"Tivane/View/Scenario/Part/{partId}_scenery.png";
    public static string SideScenarioButtonImagePath(string characterId) => $"Tivane/View/Scenario/Side/{characterId}.png";
    public static string SideScenarioFrameImagePath(string characterId) => $"Tivane/View/Scenario/Side/frame_{characterId}.png";
    public static string LoginBonusBackGroundImagePath(string loginBonusId) => $"Tivane/Event/LoginBonus/{loginBonusId}/Image/Background/background.png";
    public static string AnnouncementBackGroundImagePath(string announcementId) =>
        $"Tivane/Event/Announcement/{announcementId}/Image/Background/background.png";

    /// <param name="key">The kind of picture: "home", "logo" or "live".</param>
    public static string EventIconPath(string eventId, string key) => $"Tivane/Event/Events/{eventId}/icon_event_{key}.png";

    // Stills are pictures that stories show and the album collects.
    public static string StillThumbnailPath(string stillId) => $"Tivane/Still/Thumbnail/{stillId}/{stillId}.png";
    public static string StillLargePath(string stillId) => $"Tivane/Still/Large/{stillId}/{stillId}.png";
    public static string SystemVoiceLipSyncPath(int characterId, string voiceId) => $"Tivane/Voice/System/{characterId:D2}/{voiceId}_lipsync.json";

    /// <summary>The path of the sound (cue sheet and cue) that is the short preview of a song in the song selection.</summary>
    public static string ShortMusicPath(string musicName) => $"MusicShort/{musicName}";

    /// <summary>The path of the sound (cue sheet and cue) that is the whole song, for the jukebox.</summary>
    public static string JukeboxMusicPath(string musicName) => $"LiveMusic/{musicName}";

    /// <summary>The file path of the cue sheet with the whole song, which is loaded when the song is played on stage.</summary>
    public static string LiveMusicPath(string musicId) => $"LiveMusic/{musicId}.acb";

    public static string CardVoiceCueSheetPath(string cardId) => $"Voice/Card/{cardId}.acb";

    // USM is the format of the movies.
    public static string MonitorUsmPath(string movieId) => $"Movie/Live/{movieId}.usm";
    public static string SkillUsmPath(string skillId) => $"Movie/Skill/{skillId}.usm";
}
