using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Measures how much too early or too late the player taps. The player taps along with a metronome, and the result is used to judge notes.
/// </summary>
public sealed class NotesHitAdjustmentPopupView : FramedPopupView, IViewDidLoadHandler, IViewDidAddHandler, IUpdate
{
    private const string TapState = "TapEffectGood";
    private const int BeatsToAccent = 4, FadeMilliseconds = 500;

    [FromScene] private Animator tapEffect = null!;
    [FromScene] private TapPad pad = null!;
    [FromScene] private SoundUlvoLiveSePlayer hat = null!, cymbal = null!;

    [FromScene] private BackButtonHandler backKey = null!;

    /// <summary>For each tap that has been measured, one more of these marks lights up.</summary>
    [FromScene] private List<SceneObject> marks = [];
    [FromScene] private Gauge? tapSlider;
    [FromScene] private StandardText? valueText;

    /// <summary>Seconds from one accented beat to the next.</summary>
    [FromScene] private float seAdjustTime = 1;

    /// <summary>Seconds from one beat to the next.</summary>
    [FromScene] private float seWaitTime = 0.25f;
    /// <summary>The music that played before the pop-up opened, and that starts again when it closes; empty if there is none.</summary>
    private string cueName = "";
    private bool isSongPaused;

    /// <summary>Time at which the last accented beat was heard, on the clock of <see cref="Time.RealMoment"/>.</summary>
    private double accentTime;

    /// <summary>Number of beats that have been played since the pop-up opened.</summary>
    private int seCallCount;
    private readonly TapMeasure taps = new();
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? new();
        if (context.IgnoresBackKey) backKey.SetEvent(static () => { });
        if (tapSlider is { } slider) slider.NowValue = context.NoteHitValue;
        OnChangeSlider();
        yield break;
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        if (BgmService.IsValid && BgmService.Instance is { IsPlaying: true, IsPaused: false } music)
        {
            // Music that doesn't loop is a song of the jukebox, which waits for the song's end. So the song is only paused, and continues later.
            isSongPaused = !music.IsLoop;
            if (isSongPaused) music.Player.Pause();
            else
            {
                cueName = music.WantedPathName;
                music.Stop(FadeMilliseconds);
            }
        }
        // A player who has muted the sound effects of the live hears the beat at the volume of the live's music.
        if (hat.Volume == 0) hat.Volume = cymbal.Volume = SoundVolume.Of(nameof(SoundUlvoConfig.Group.LiveBgm));
        accentTime = Game.Time.RealNow;
        // Update needs the exact position of this sound, to know when the accented beat is heard.
        cymbal.MivraAtomSource.Player.IsTimed = true;
        StartStep(Beat(), resumable: true);
        yield break;
    }

    /// <summary>
    /// Updates the time of the last accented beat. A beat counts from the moment at which it is audible, which is later than its start.
    /// </summary>
    public void Update()
    {
        if (cymbal.AudioTime is > 0 and var heard) accentTime = Game.Time.RealMoment - heard / 1000.0;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        if (isSongPaused && BgmService.IsValid) BgmService.Instance.Player.UnPause();
        if (cueName.Length > 0 && BgmService.IsValid) BgmService.Instance.Play(cueName, loop: true, FadeMilliseconds);
        return base.OnViewRemoveEffectCoroutine(viewRemoveContext);
    }

    protected override void OnClose()
    {
        context.OnClose?.Invoke();
        Close();
    }

    private static float Round(double value) => (float)Math.Round(value, 1, MidpointRounding.AwayFromZero);

    private IEnumerator Beat()
    {
        // Each beat's time is calculated from that of the beat before, not from the current time. Otherwise late frames would slow down the beat.
        for (var due = Game.Time.Now; ; due += seWaitTime, seCallCount++)
        {
            while (Game.Time.Now < due) yield return null;
            var isAccent = seCallCount > 0 && seCallCount % BeatsToAccent == 0;
            var beat = isAccent ? cymbal : hat;
            beat.CueName = SoundHelper.GetSeCueName((int)(isAccent ? SeId.SeAdjustCrash : SeId.SeAdjustHat));
            beat.Play();
            // If no sound can be played, the beat counts from the time at which it was due.
            if (isAccent && !beat.IsPlaying) accentTime = Game.Time.RealNow - (Game.Time.Now - due);
        }
    }

    private void OnTapButton()
    {
        tapEffect.Play(TapState, 0, 0);
        var late = pad.TouchTime - accentTime;
        // A tap in the second half between two accented beats belongs to the next one, a tap in the first half to the last one. Before the first
        // accented beat there is no last one, and the tap is ignored.
        if (late > seAdjustTime * 0.5) late -= seAdjustTime;
        else if (seCallCount <= BeatsToAccent) return;
        taps.Add(late);
        for (var i = 0; i < marks.Count; i++) marks[i].Active = i < taps.Count;
        // If taps have set the slider, but later ones are too uneven for a result, the slider returns to the player's saved value.
        var isSetByTaps = context.IsMeasured;
        context.IsMeasured = taps.Value is not null;
        if (tapSlider is { } slider && (isSetByTaps || context.IsMeasured)) slider.NowValue = Round(taps.Value ?? context.NoteHitValue);
    }

    private void OnChangeSlider()
    {
        if (tapSlider is not { } slider) return;
        slider.Slider.SetQuietly(Round(slider.Slider.Value));
        valueText?.SetTextParams(slider.Slider.Value);
    }

    private void OnDecide()
    {
        context.OnDecide?.Invoke(tapSlider?.NowValue ?? 0);
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The timing offset in steps of 20 ms. It is negative if the player taps late, so that notes are judged later.</summary>
        public float NoteHitValue;

        /// <summary>Whether the value was measured from the player's taps.</summary>
        public bool IsMeasured { get; internal set; }

        /// <summary>
        /// Whether the back key is ignored. The player may press it repeatedly to skip the texts before this pop-up, and would close the pop-up unread.
        /// </summary>
        public bool IgnoresBackKey;
        public Action<float>? OnDecide;
        public Action? OnClose;
    }
}
