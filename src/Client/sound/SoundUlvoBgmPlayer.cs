using System.Collections;

namespace Tivane;

/// <summary>Music outside of the live. A new cue fades in while the one before fades out.</summary>
public sealed class SoundUlvoBgmPlayer : SoundUlvoPlayerBase
{
    public const int DefaultFadeMilliSecond = 500;

    private int fadeMilliSec;

    public override string Group => nameof(SoundUlvoConfig.Group.Bgm);

    /// <summary>The cue sheet's path without its extension; a stop leaves it.</summary>
    public string CuePathName { get; private set; } = "";

    public int FadeMilliSec
    {
        get => fadeMilliSec;
        set
        {
            if (value != fadeMilliSec) SetupFadetime(value);
        }
    }

    public void SetupFadetime(int fadeMilliSec)
    {
        this.fadeMilliSec = fadeMilliSec;
        MivraAtomSource.Player.FadeInTime = MivraAtomSource.Player.FadeOutTime = fadeMilliSec;
    }

    /// <summary>Loads a cue's sheet and makes it this player's cue, without playing it.</summary>
    /// <param name="cuePathName">Empty for the present one.</param>
    public IEnumerator SetupCueSheet(string cuePathName)
    {
        var path = string.IsNullOrEmpty(cuePathName) ? CuePathName : cuePathName;
        yield return SoundHelper.LoadOptionalCueSheet(SoundHelper.GetCueSheetName(path), useAwb: true);
        CuePathName = path;
        CueName = SoundHelper.GetCueName(path);
        MivraAtomSource.CueName = CueName;
        // A song and its preview have the same cue name.
        MivraAtomSource.SheetName = SoundHelper.GetCueSheetName(path);
    }

    public bool IsFading() => MivraAtomSource.Player.IsFading;

    /// <summary>The length in milliseconds of the cue that was prepared last, which need not be the one that sounds.</summary>
    public long GetMaxTime() => GetMaxTime(CuePathName);

    /// <summary>A cue's length in milliseconds; 0 while its sheet is not loaded.</summary>
    public static long GetMaxTime(string cuePathName) =>
        SoundUlvoService.Instance.GetCueSheet(SoundHelper.GetCueSheetName(cuePathName))?.LengthOf(SoundHelper.GetCueName(cuePathName)) ?? 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        MivraAtomSource.Player.AttachFader();
        SetupFadetime(DefaultFadeMilliSecond);
    }
}
