using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Lets developers play a song without a unit and without the server. Touches can be recorded and replayed. Shows the result of the last live.
/// </summary>
public sealed class DebugSceneView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private SoundDropDown SoundDD = null!;
    [FromScene] private SpeedDropDown SpeedDD = null!;
    [FromScene] private NotesSelectDropDown SelectDD = null!;
    [FromScene] private ReplayModeDropDown ReplayModeDD = null!;

    /// <summary>Contains all controls of this screen. Hidden when a live starts.</summary>
    [FromScene] private SceneObject? rootObject;
    [FromScene] private StandardText? lastLive;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        if (viewLoadEvent.GetContext<Context>()?.Result is { } result && lastLive is { } text)
            text.Text = $"{result.Perfect} Perfect, {result.Great} Great, {result.Good} Good, {result.Miss} Miss, Combo {result.MaxCombo}";
        yield break;
    }

    public void OnClick()
    {
        // A selected chart also determines the song: its path contains the song and the difficulty.
        if (SelectDD.GetCvsFileName().Split("/notes_") is [var song, var difficulty])
            SoundDD.SetSoundCueName(PathHelper.LiveMusicPath(song), int.Parse(difficulty, CultureInfo.InvariantCulture));
        ViewService.Instance.ChangeView(new LiveView.Context
        {
            PlayBgm = SoundDD.GetSoundCueName().Split('#')[0].Replace(" ", ""),
            PlaySpeed = SpeedDD.GetPlaySpeed(),
            ReplayMode = ReplayModeDD.GetReplayMode(),
            Param = SoundDD.Param,
        });
        if (rootObject is { } root) root.Active = false;
    }

    private void OnBack() => ViewService.Instance.ChangeView(new HomeView.Context());

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Result of the live that has just ended, or null.</summary>
        public LiveResultView.Context? Result;

        public override TransitionType TransitionType => TransitionType.AlphaFade;
    }
}
