using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A metronome to tap along with. It finds out how much earlier or later the player taps than he hears.</summary>
public sealed class NotesHitAdjustmentPopupView : FramedPopupView, IViewDidLoadHandler, IViewDidAddHandler, IUpdate
{
    private const string TapState = "TapEffectGood";
    private const int BeatsToAccent = 4, FadeMilliseconds = 500;

    [FromScene] private Animator tapEffect = null!;
    [FromScene] private TapPad pad = null!;
    [FromScene] private SoundUlvoLiveSePlayer hat = null!, cymbal = null!;

    [FromScene] private BackButtonHandler backKey = null!;

    /// <summary>One lights up for each tap that counts.</summary>
    [FromScene] private List<SceneObject> marks = [];
    [FromScene] private Gauge? tapSlider;
    [FromScene] private StandardText? valueText;

    /// <summary>From one accent to the next.</summary>
    [FromScene] private float seAdjustTime = 1;

    /// <summary>From one beat to the next.</summary>
    [FromScene] private float seWaitTime = 0.25f;
    private string cueName = "";
    private bool isSongPaused;

    /// <summary>When the last accent was heard, compared with <see cref="Time.RealMoment"/>.</summary>
    private double accentTime;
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
            // A song of the jukebox goes on where it was: there somebody waits for its end.
            isSongPaused = !music.IsLoop;
            if (isSongPaused) music.Player.Pause();
            else
            {
                cueName = music.WantedPathName;
                music.Stop(FadeMilliseconds);
            }
        }
        // Who plays without the stage's effects hears the beat as loud as its music.
        if (hat.Volume == 0) hat.Volume = cymbal.Volume = SoundVolume.Of(nameof(SoundUlvoConfig.Group.LiveBgm));
        accentTime = Game.Time.RealNow;
        cymbal.MivraAtomSource.Player.IsTimed = true;
        StartStep(Beat(), resumable: true);
        yield break;
    }

    /// <summary>An accent counts from the moment it leaves the loudspeaker, as a song does: until then the one before it is the last.</summary>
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
        // The beat must not drift with the length of frames.
        for (var due = Game.Time.Now; ; due += seWaitTime, seCallCount++)
        {
            while (Game.Time.Now < due) yield return null;
            var isAccent = seCallCount > 0 && seCallCount % BeatsToAccent == 0;
            var beat = isAccent ? cymbal : hat;
            beat.CueName = SoundHelper.GetSeCueName((int)(isAccent ? SeId.SeAdjustCrash : SeId.SeAdjustHat));
            beat.Play();
            // Where nothing is heard, its beginning has to do.
            if (isAccent && !beat.IsPlaying) accentTime = Game.Time.RealNow - (Game.Time.Now - due);
        }
    }

    private void OnTapButton()
    {
        tapEffect.Play(TapState, 0, 0);
        var late = pad.TouchTime - accentTime;
        // Behind the middle the tap belongs to the accent that comes; before it, while none has sounded yet, to none.
        if (late > seAdjustTime * 0.5) late -= seAdjustTime;
        else if (seCallCount <= BeatsToAccent) return;
        taps.Add(late);
        for (var i = 0; i < marks.Count; i++) marks[i].Active = i < taps.Count;
        // What taps have set, they also take back.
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
        /// <summary>In steps of 20 ms; negative for who taps late, and is judged later.</summary>
        public float NoteHitValue;

        /// <summary>The player's taps have told a value.</summary>
        public bool IsMeasured { get; internal set; }

        /// <summary>Who hurries through what he is told before doesn't close it unseen.</summary>
        public bool IgnoresBackKey;
        public Action<float>? OnDecide;
        public Action? OnClose;
    }
}
