using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>How cues are named, sound effects that play once, and the loading of sheets with all that belongs to them.</summary>
public static class SoundHelper
{
    /// <summary>How long a player that plays once stays after its sound has ended.</summary>
    private const float WaitSeconds = 1;

    /// <summary>"Bgm/651000011" lies in the sheet "Bgm/651000011.acb".</summary>
    public static string GetCueSheetName(string cuePathName) => cuePathName + ".acb";

    /// <summary>"Bgm/651000011" is the cue "651000011".</summary>
    public static string GetCueName(string cuePathName) => cuePathName[(cuePathName.LastIndexOf('/') + 1)..];

    public static string GetSeCueName(int seId) => seId.ToString();

    /// <summary>Plays a sound effect once on a player of its own, which ends with the host.</summary>
    /// <param name="host">The sound service, where the sound should outlast the screen.</param>
    /// <param name="seId">See <see cref="SeId"/>; its sheet must be loaded.</param>
    public static SoundUlvoSePlayer PlaySeOneShot(Component host, int seId) => PlaySeOneShot(host, GetSeCueName(seId));

    public static SoundUlvoSePlayer PlaySeOneShot(Component host, string cueName)
    {
        var player = new SceneObject(cueName, host.Object).Add<SoundUlvoSePlayer>();
        player.CueName = cueName;
        player.Play();
        host.StartStep(ObservePlayedDestroy(player));
        return player;
    }

    /// <summary>Removes a player's object a second after its sound has ended.</summary>
    public static IEnumerator ObservePlayedDestroy(SoundUlvoPlayerBase player)
    {
        while (player.Exists() && player.IsPlaying) yield return null;
        yield return Wait.Seconds(WaitSeconds);
        if (player.Exists()) player.Object.Destroy();
    }

    /// <summary>Loads a cue sheet that nobody is stopped for: what can't be had after a second try is silent until it is asked for again.</summary>
    public static IEnumerator LoadOptionalCueSheet(string cueSheetName, bool useAwb = false) =>
        SoundUlvoService.Instance.LoadCueSheet(cueSheetName, useAwb, isEmbed: false, isOptional: true);

    /// <summary>Loads a cue sheet, and the mouth movements to its voices where there are any.</summary>
    public static IEnumerator LoadCueSheetAndLipSync(string cueSheetName, bool useAwb, bool isEmbed, bool isOptional = false)
    {
        yield return SoundUlvoService.Instance.LoadCueSheet(cueSheetName, useAwb, isEmbed, isOptional);
        var packageName = GetLipSyncAssetBundleNameByCueSheetName(cueSheetName);
        if (AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, packageName) is not null)
            yield return AssetBundleService.Instance.LoadAssetBundle(packageName);
    }

    /// <summary>The same for the sheet that holds a cue.</summary>
    public static IEnumerator LoadCueAndLipSync(string cueName, bool useAwb, bool isEmbed)
    {
        var sheet = BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName);
        if (sheet.Length > 0) yield return LoadCueSheetAndLipSync(sheet, useAwb, isEmbed);
    }

    /// <summary>"Voice/Card/100101.acb" has its mouth movements in the package "tivane-voice-card-100101".</summary>
    public static string GetLipSyncAssetBundleNameByCueSheetName(string cueSheetName) =>
        "tivane-" + Path.ChangeExtension(cueSheetName, null).Replace('/', '-').ToLowerInvariant();

    /// <summary>Whether a package holds nothing but mouth movements.</summary>
    public static bool IsLipSync(string packageName) => packageName.StartsWith("tivane-voice-", StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The asset with the mouth movements to a cue, or none. Those of the daily greetings lie elsewhere: see <see cref="PathHelper.SystemVoiceLipSyncPath"/>.
    /// </summary>
    public static string? GetLypSyncPathByCueName(string cueName)
    {
        var packageName = GetLipSyncAssetBundleNameByCueSheetName(BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName));
        var package = AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, packageName);
        return package?.AssetPaths.FirstOrDefault(path => path.EndsWith(cueName + LipSyncHelper.LipSyncFileSuffix, StringComparison.Ordinal));
    }

    /// <summary>Removes a cue sheet and lets go of its pack.</summary>
    public static IEnumerator RemoveCueSheetAndUnbindVerdo(string cueSheetName)
    {
        if (!SoundUlvoService.IsValid) yield break;
        yield return SoundUlvoService.Instance.RemoveCueSheet(cueSheetName);
        if (BindoraService.IsValid) BindoraHelper.UnbindVerdoByFile(cueSheetName);
    }
}
