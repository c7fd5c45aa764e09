using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Provides the paths of the files that a live needs, and checks whether the files are available.</summary>
public static class LiveHelper
{
    /// <summary>Returns the id of the text that names a difficulty.</summary>
    public static string GetDifficultyTextId(DifficultyType difficultyType) => difficultyType switch
    {
        DifficultyType.Easy => "LiveSelect006",
        DifficultyType.Normal => "LiveSelect007",
        DifficultyType.Hard => "LiveSelect008",
        DifficultyType.Expert => "LiveSelect009",
        _ => "",
    };

    public static string GetNotesDataName(string musicId, DifficultyType difficulty) => $"Tivane/LiveData/{musicId}/notes_{(int)difficulty}.csv";

    public static string GetDanceDataName(string musicId) => $"Tivane/LiveData/{musicId}/dance.csv";

    public static string GetEffectDataName(string musicId) => $"Tivane/LiveData/{musicId}/effect.csv";

    /// <summary>Returns the path of the still picture that a monitor shows if the player has switched the movies off.</summary>
    public static string GetMovieSpriteName(string stageId, string movieName) => $"Tivane/Stage/{stageId}/{movieName}.png";

    /// <summary>
    /// Collects the names of all asset packages, and of all packs with sounds and movies ("Verdo" in the code), that a live needs. Each name is
    /// listed once.
    /// </summary>
    public static void GetUseLiveAssetNames(LiveStartStruct? start, ref List<string> assetBundleNames, ref List<string> verdoNames)
    {
        var (packages, packs) = (new List<string>(), new List<string>());
        var option = UserService.IsValid ? UserService.Instance.StructCache.Get<UserOptionSettingsStruct>() : null;
        if (start?.LiveMusic is { SoundSource.Length: > 0 } music)
        {
            packs.Add(BindoraService.Instance.GetVerdoName(PathHelper.LiveMusicPath(music.SoundSource)));
            packages.Add(PackageOf(GetNotesDataName(music.MusicId, music.Difficulty)));
            packages.Add(PackageOf(GetDanceDataName(music.MusicId)));
            packages.Add(PackageOf(GetEffectDataName(music.MusicId)));
            packages.Add(PackageOf(PathHelper.StageNamePath(music.LiveStage)));
            packages.Add(PackageOf(PathHelper.FloorNamePath(music.LiveFloor)));
        }
        if (option?.IsShowStagingCharacter != false)
            foreach (var slot in start?.LiveUserDeck?.LiveUserDeckSlotList?.ListData ?? [])
                packages.Add(PackageOf(MiniCharacterHelper.GetCharacterPath(slot.DressId)));
        if (option?.IsShowStagingMonitor != false) AddMovies(start, packs);
        else
            foreach (var movie in start?.MonitorMovieList?.ListData ?? [])
                packages.Add(PackageOf(GetMovieSpriteName(start!.LiveMusic!.LiveStage, movie.MovieId)));
        assetBundleNames = [.. packages.Where(name => name.Length > 0).Distinct()];
        verdoNames = [.. packs.Where(name => name.Length > 0).Distinct()];
    }

    /// <summary>
    /// Loads the files without which no live is possible, and reports whether all of them are available: the chart, the live's screen with its pause
    /// pop-up, and the result screen. A live can do without all other files.
    /// </summary>
    public static IEnumerator CheckLive(string musicId, DifficultyType difficulty, Action<bool> onChecked)
    {
        var isThere = true;
        yield return AssetBundleService.Instance.LoadAssetAsync<TextAsset>(GetNotesDataName(musicId, difficulty), notes => isThere &= notes is not null);
        foreach (var context in (TivaneViewContext[])[new LiveView.Context(), new LivePausePopupView.Context(), new LiveResultView.Context()])
            yield return AssetBundleService.Instance.CheckScene(context.GetViewPath(), canOpen => isThere &= canOpen);
        onChecked(isThere);
    }

    /// <summary>
    /// Asks the player before files for the live are downloaded. Only iOS requires this; on other platforms the action starts at once.
    /// </summary>
    public static void LiveConfirmIfAssetDownload(LiveStartStruct start, Action onAction, Action onCancel)
    {
        if (PlatformHelper.PlatformType != PlatformType.Ios)
        {
            onAction();
            return;
        }
        var (packages, packs) = (new List<string>(), new List<string>());
        GetUseLiveAssetNames(start, ref packages, ref packs);
        ResourceService.Instance.ConfirmIfAssetDownload([.. packages], [.. packs], onAction, onCancel);
    }

    private static void AddMovies(LiveStartStruct? start, List<string> packs)
    {
        foreach (var movie in start?.MonitorMovieList?.ListData ?? [])
            if (movie.MovieId.Length > 0) packs.Add(BindoraService.Instance.GetVerdoName(PathHelper.MonitorUsmPath(movie.MovieId)));
        foreach (var slot in start?.LiveUserDeck?.LiveUserDeckSlotList?.ListData ?? [])
            if (slot.CardId.Length > 0) packs.Add(BindoraService.Instance.GetVerdoName(PathHelper.SkillUsmPath(slot.CardId)));
        if (start?.LiveSupporter is { } supporter) packs.Add(BindoraService.Instance.GetVerdoName(PathHelper.SkillUsmPath(supporter.CardId)));
    }

    private static string PackageOf(string path) => AssetBundleService.Instance.GetAssetBundleName(path);
}
