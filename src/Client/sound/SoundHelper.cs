using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Converts names of cues and cue sheets, plays single sound effects, and loads cue sheets together with their mouth movements.</summary>
public static class SoundHelper
{
    /// <summary>Seconds for which a one-shot player's object is kept after the end of its sound.</summary>
    private const float WaitSeconds = 1;

    /// <summary>Returns the path of the cue sheet: "Bgm/651000011" is in "Bgm/651000011.acb".</summary>
    public static string GetCueSheetName(string cuePathName) => cuePathName + ".acb";

    /// <summary>Returns the name of the cue: "Bgm/651000011" gives "651000011".</summary>
    public static string GetCueName(string cuePathName) => cuePathName[(cuePathName.LastIndexOf('/') + 1)..];

    public static string GetSeCueName(int seId) => seId.ToString();

    /// <summary>Plays a sound effect once, on a new player object below the host. If the host is destroyed, the sound stops.</summary>
    /// <param name="host">The owner of the player object. For a sound that should outlast the current view, this is the sound service.</param>
    /// <param name="seId">A value of <see cref="SeId"/>. The effect's cue sheet has to be loaded.</param>
    public static SoundUlvoSePlayer PlaySeOneShot(Component host, int seId) => PlaySeOneShot(host, GetSeCueName(seId));

    public static SoundUlvoSePlayer PlaySeOneShot(Component host, string cueName)
    {
        var player = new SceneObject(cueName, host.Object).Add<SoundUlvoSePlayer>();
        player.CueName = cueName;
        player.Play();
        host.StartStep(ObservePlayedDestroy(player));
        return player;
    }

    /// <summary>Destroys a player's object one second after the end of its sound.</summary>
    public static IEnumerator ObservePlayedDestroy(SoundUlvoPlayerBase player)
    {
        while (player.Exists() && player.IsPlaying) yield return null;
        yield return Wait.Seconds(WaitSeconds);
        if (player.Exists()) player.Object.Destroy();
    }

    /// <summary>
    /// Loads a cue sheet without showing an error if that fails, for example without a connection. Its sounds are then silent; the next request tries
    /// again.
    /// </summary>
    public static IEnumerator LoadOptionalCueSheet(string cueSheetName, bool useAwb = false) =>
        SoundUlvoService.Instance.LoadCueSheet(cueSheetName, useAwb, isEmbed: false, isOptional: true);

    /// <summary>Loads a cue sheet, and the asset package with the mouth movements for its voices if there is one.</summary>
    public static IEnumerator LoadCueSheetAndLipSync(string cueSheetName, bool useAwb, bool isEmbed, bool isOptional = false)
    {
        yield return SoundUlvoService.Instance.LoadCueSheet(cueSheetName, useAwb, isEmbed, isOptional);
        var packageName = GetLipSyncAssetBundleNameByCueSheetName(cueSheetName);
        if (AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, packageName) is not null)
            yield return AssetBundleService.Instance.LoadAssetBundle(packageName);
    }

    /// <summary>Finds the cue sheet that contains a cue, and loads it together with the mouth movements for its voices.</summary>
    public static IEnumerator LoadCueAndLipSync(string cueName, bool useAwb, bool isEmbed)
    {
        var sheet = BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName);
        if (sheet.Length > 0) yield return LoadCueSheetAndLipSync(sheet, useAwb, isEmbed);
    }

    /// <summary>
    /// Returns the name of the asset package with the mouth movements for a sheet: "Voice/Card/100101.acb" gives "tivane-voice-card-100101".
    /// </summary>
    public static string GetLipSyncAssetBundleNameByCueSheetName(string cueSheetName) =>
        "tivane-" + Path.ChangeExtension(cueSheetName, null).Replace('/', '-').ToLowerInvariant();

    /// <summary>Whether an asset package contains only mouth movements.</summary>
    public static bool IsLipSync(string packageName) => packageName.StartsWith("tivane-voice-", StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Returns the path of the asset with a voice line's mouth movements, or null. <see cref="PathHelper.SystemVoiceLipSyncPath"/> returns that of a
    /// daily greeting.
    /// </summary>
    public static string? GetLypSyncPathByCueName(string cueName)
    {
        var packageName = GetLipSyncAssetBundleNameByCueSheetName(BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName));
        var package = AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, packageName);
        return package?.AssetPaths.FirstOrDefault(path => path.EndsWith(cueName + LipSyncHelper.LipSyncFileSuffix, StringComparison.Ordinal));
    }

    /// <summary>Unloads a cue sheet and closes the pack that contains it.</summary>
    public static IEnumerator RemoveCueSheetAndUnbindVerdo(string cueSheetName)
    {
        if (!SoundUlvoService.IsValid) yield break;
        yield return SoundUlvoService.Instance.RemoveCueSheet(cueSheetName);
        if (BindoraService.IsValid) BindoraHelper.UnbindVerdoByFile(cueSheetName);
    }
}
