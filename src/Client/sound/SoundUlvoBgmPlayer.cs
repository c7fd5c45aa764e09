using System.Collections;

namespace Tivane;

/// <summary>Plays background music. A new piece fades in while the previous one fades out. The song of a live show has a player of its own.</summary>
public sealed class SoundUlvoBgmPlayer : SoundUlvoPlayerBase
{
    public const int DefaultFadeMilliSecond = 500;

    private int fadeMilliSec;

    public override string Group => nameof(SoundUlvoConfig.Group.Bgm);

    /// <summary>Path of the cue sheet without its extension, such as "Bgm/651000011". It is kept after a stop.</summary>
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

    /// <summary>Loads the cue sheet of a piece and sets the piece as this player's cue, without playing it.</summary>
    /// <param name="cuePathName">Path of the piece, such as "Bgm/651000011". Empty: the present cue.</param>
    public IEnumerator SetupCueSheet(string cuePathName)
    {
        var path = string.IsNullOrEmpty(cuePathName) ? CuePathName : cuePathName;
        yield return SoundHelper.LoadOptionalCueSheet(SoundHelper.GetCueSheetName(path), useAwb: true);
        CuePathName = path;
        CueName = SoundHelper.GetCueName(path);
        MivraAtomSource.CueName = CueName;
        // The sheet has to be named, because a song and its preview have the same cue name.
        MivraAtomSource.SheetName = SoundHelper.GetCueSheetName(path);
    }

    public bool IsFading() => MivraAtomSource.Player.IsFading;

    /// <summary>Length in milliseconds of the piece that was prepared last. It may be another one than the piece that is playing.</summary>
    public long GetMaxTime() => GetMaxTime(CuePathName);

    /// <summary>Length of a cue in milliseconds. 0 if its sheet is not loaded.</summary>
    public static long GetMaxTime(string cuePathName) =>
        SoundUlvoService.Instance.GetCueSheet(SoundHelper.GetCueSheetName(cuePathName))?.LengthOf(SoundHelper.GetCueName(cuePathName)) ?? 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        MivraAtomSource.Player.AttachFader();
        SetupFadetime(DefaultFadeMilliSecond);
    }
}
