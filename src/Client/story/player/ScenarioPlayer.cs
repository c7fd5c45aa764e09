using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Plays a story's script, command by command. The commands are carried out by managers: components below this one in the scene, each of which adds
/// its own rows to the command table.
/// </summary>
public sealed partial class ScenarioPlayer : SingletonComponent<ScenarioPlayer>
{
    private const int MusicFadeMilliseconds = 500;

    [FromScene] private ScenarioMessageWindow scenarioMessageWindow = null!;
    [FromScene] private ScenarioClickedSkipManager scenarioClickedSkipManager = null!;
    [FromScene] private ScenarioFadeManager scenarioFadeManager = null!;
    [FromScene] private ScenarioChapter scenarioChapter = null!;
    [FromScene] private ScenarioSideMenu sideMenu = null!;
    [FromScene] private ScenarioLogger scenarioLogger = null!;

    /// <summary>Shown after the last page of a story: the first if another story follows, the second if none does.</summary>
    [FromScene] private SceneObject scenarioNextEffect = null!, scenarioEndEffect = null!;

    /// <summary>Covers the screen while the interface is hidden. A tap on it shows the interface again.</summary>
    [FromScene] private SceneObject restoreDisplay = null!;

    private readonly Dictionary<string, ScenarioCommand> commandActions = [];
    private IScenarioCommandManager[] managers = [];

    /// <summary>What the story is waiting for. Null if it doesn't wait.</summary>
    private IScenarioCommanded? waitCommanded;

    /// <summary>Whether the player has tapped. Automatic reading sets this flag too.</summary>
    private bool clickedInterrupt;

    /// <summary>Whether the player has chosen to skip the rest of the story.</summary>
    private bool skipInterrupt;

    /// <summary>Whether the player wants to step back to the previous page.</summary>
    private bool backInterrupt;

    /// <summary>A part of the stage, such as the characters or the sound, that carries out some of the script's commands.</summary>
    public interface IScenarioCommandManager
    {
        /// <summary>The commands that this manager carries out, by their names in <see cref="ScenarioScript.Commands"/>.</summary>
        IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands => [];

        /// <summary>Loads what the manager needs for every script. Called before the assets of a script are loaded.</summary>
        IEnumerator Load()
        {
            yield break;
        }

        /// <summary>Called when a script begins: removes everything that the previous script has left on the stage.</summary>
        void Reset();

        /// <summary>
        /// Called when the script has ended or was skipped. Its last picture stays visible behind the reward pop-ups, but looping sounds have to
        /// stop.
        /// </summary>
        void End() { }
    }

    public ScenarioMessageWindow ScenarioMessageWindow => scenarioMessageWindow;

    public ScenarioClickedSkipManager ScenarioClickedSkipManager => scenarioClickedSkipManager;

    public ScenarioFadeManager ScenarioFadeManager => scenarioFadeManager;

    public ScenarioChapter ScenarioChapter => scenarioChapter;

    public ScenarioPlayStruct? ScenarioPlayStruct { get; private set; }

    /// <summary>Index of the script's next command or, while a command is being carried out, of that command.</summary>
    public int ScenarioPlayIndex { get; private set; }

    public bool IsPlaying => ScenarioPlayStruct is not null;

    /// <summary>Whether the interface is hidden, so that only the stage is visible.</summary>
    public bool IsPictureOnly => restoreDisplay.Active;

    private bool IsOver => scenarioNextEffect.Active || scenarioEndEffect.Active;

    private List<ScenarioPlayCommandStruct> Script => ScenarioPlayStruct?.CommandList.ListData ?? [];

    /// <summary>Returns the manager of the given type, or null if the scene has none.</summary>
    public T? Manager<T>() where T : class, IScenarioCommandManager => managers.OfType<T>().FirstOrDefault();

    /// <summary>Plays a script to its end, waits for the closing tap, and restarts the music that played before the story.</summary>
    /// <param name="scenarioCommand">The script. <see cref="Load"/> must have ended for it.</param>
    /// <param name="nextScenarioId">Id of the story that follows, or an empty string. Decides which end mark is shown.</param>
    public IEnumerator Play(ScenarioPlayStruct scenarioCommand, string nextScenarioId)
    {
        (ScenarioPlayStruct, ScenarioPlayIndex, waitCommanded) = (scenarioCommand, 0, null);
        clickedInterrupt = skipInterrupt = backInterrupt = false;
        foreach (var manager in managers) manager.Reset();
        // Shows the buttons: the parameter says whether they are hidden.
        sideMenu.SetDisplayMenu(false);
        scenarioNextEffect.Active = scenarioEndEffect.Active = false;
        var bgm = BgmService.Instance;
        var music = TutorialService.IsTutorialScenario() ? TutorialService.Instance.TutorialBgmCueName : bgm.WantedPathName;
        // A screen that has just opened may still be loading its music. That counts as playing, so that the music starts again after the story.
        var isComing = bgm.IsStarting;
        var (wasPlaying, wasLooping) = (bgm.IsPlaying || isComing, bgm.IsLoop || isComing);
        bgm.Stop(MusicFadeMilliseconds);

        yield return PlayCommands();

        waitCommanded = null;
        foreach (var manager in managers) manager.End();
        if (restoreDisplay.Active) DisplayPicture(false);
        // Hides the buttons and the message window.
        sideMenu.SetDisplayMenu(true);
        scenarioMessageWindow.SetDisplayMessage(true);
        var isNext = APIHelper.IsSettingId(nextScenarioId);
        if (isNext) scenarioLogger.OnClearLog();
        var mark = isNext ? scenarioNextEffect : scenarioEndEffect;
        mark.Active = true;
        clickedInterrupt = false;
        yield return Wait.Until(() => clickedInterrupt);
        // The end mark stays visible behind the reward pop-ups, but no longer asks for a tap.
        mark.Get<Animator>()?.Play("Tapped");

        clickedInterrupt = false;
        (ScenarioPlayStruct, ScenarioPlayIndex) = (null, 0);
        RemoveLoadedSheets();
        if (wasPlaying) bgm.Play(music, wasLooping, MusicFadeMilliseconds);
        else bgm.Stop(MusicFadeMilliseconds);
    }

    /// <summary>Handles a tap anywhere on the stage. While pages turn automatically, a tap only switches that off.</summary>
    public void OnClick()
    {
        if (autoPlayStep is not null) StopAutoPlay();
        else if (IsPlaying) clickedInterrupt = true;
    }

    /// <summary>
    /// Shows the interface if it is hidden, closes a story that has ended, and otherwise asks whether to skip the rest of the story.
    /// </summary>
    public void OnBackKey()
    {
        if (IsPictureOnly) sideMenu.OnDisplayPicture();
        else if (IsOver) OnClick();
        else if (IsPlaying) sideMenu.OnSkip();
    }

    /// <summary>Skips the rest of the script.</summary>
    public void SkipScenario() => skipInterrupt = true;

    /// <summary>Steps back to the previous page, unless the current command forbids it (see <see cref="ScenarioCommand.IsBack"/>).</summary>
    public void BackPrevious()
    {
        var current = ScenarioPlayIndex - 1;
        if (current < 0 || current >= Script.Count) return;
        StopAutoPlay();
        if (commandActions.TryGetValue(Script[current].CommandName, out var command)) backInterrupt = command.IsBack;
    }

    /// <summary>Shows only the picture on the stage, without the interface (true), or shows the interface again (false).</summary>
    public void DisplayPicture(bool show)
    {
        // The button that hides the interface calls this only after its animation. If the story has ended meanwhile, the interface must stay visible.
        if (show && IsOver) return;
        StopAutoPlay();
        restoreDisplay.Active = show;
        sideMenu.SetDisplayMenu(show);
        scenarioMessageWindow.SetDisplayMessage(show);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        managers = [.. Object.GetAllBelow<IScenarioCommandManager>(includeInactive: true)];
        foreach (var (name, command) in managers.SelectMany(static manager => manager.Commands).Concat(OwnCommands)) commandActions.Add(name, command);
    }

    protected override void OnFinalize()
    {
        if (BgmService.IsValid) RemoveLoadedSheets();
    }

    private IEnumerator PlayCommands()
    {
        // True after a tap, while commands run without waiting (see ScenarioSkipType.Skip).
        var skip = false;
        while (ScenarioPlayIndex < Script.Count && !skipInterrupt)
        {
            var index = ScenarioPlayIndex;
            waitCommanded = CarryOut(Script[index], skip);
            ScenarioPlayIndex++;
            if (waitCommanded is null)
            {
                // After a jump back in the script, one frame passes. Otherwise a script that loops without any wait would freeze the game.
                if (ScenarioPlayIndex <= index) yield return null;
                continue;
            }
            if (skip)
            {
                if (waitCommanded.SkipType == ScenarioSkipType.Skip) continue;
                scenarioClickedSkipManager.FinishWaitAll();
                yield return null;
                skip = false;
            }
            ScenarioSkipType skipType;
            do
            {
                if (waitCommanded.AsksForTap) scenarioFadeManager.ReleaseInput();
                yield return Wait.Until(() =>
                    clickedInterrupt && waitCommanded.WaitType == ScenarioWaitType.Click || waitCommanded.WaitType == ScenarioWaitType.None || skipInterrupt
                        || backInterrupt);
                skipType = waitCommanded.SkipType;
                if (clickedInterrupt || backInterrupt)
                {
                    waitCommanded.ClickedCallback?.Invoke();
                    scenarioClickedSkipManager.FinishWaitAll();
                    yield return null;
                    skip = skipType == ScenarioSkipType.Skip && !backInterrupt;
                    clickedInterrupt = false;
                }
                // The wait can end without a tap, for example on a page that turns automatically (see ScenarioMessageWindow.PageControl). Such a page
                // stays open until its whole text has appeared.
                else if (skipType == ScenarioSkipType.StopOnce)
                {
                    yield return null;
                }
            }
            while (skipType == ScenarioSkipType.StopOnce && !skipInterrupt && !backInterrupt);
            if (backInterrupt) StepBack();
        }
    }

    /// <summary>
    /// Carries out a command of the script. Returns what the story has to wait for, or null to go on at once. A command that fails is logged and
    /// skipped.
    /// </summary>
    private IScenarioCommanded? CarryOut(ScenarioPlayCommandStruct command, bool skip)
    {
        if (!commandActions.TryGetValue(command.CommandName, out var action))
        {
            // A known command without a manager is skipped silently: this scene lacks the part of the stage that would carry it out.
            if (!ScenarioScript.Commands.ContainsKey(command.CommandName)) Game.Log.Warning($"{command.CommandName} : action is not define.");
            return null;
        }
        try
        {
            return action.Callback(ScenarioPlayIndex, command.Parameters, skip);
        }
        catch (Exception exception)
        {
            Game.Log.Warning($"error line [{ScenarioPlayIndex}] command [{command.CommandName}]\n{exception.Message}::{exception.StackTrace}");
            return null;
        }
    }

    /// <summary>
    /// Undoes commands of the script until the second place at which a step back may end. The first one is the beginning of the current page, the
    /// second that of the previous page.
    /// </summary>
    private void StepBack()
    {
        for (var stops = 0; stops < 2 && ScenarioPlayIndex > 0;)
        {
            ScenarioPlayIndex--;
            var command = Script[ScenarioPlayIndex];
            if (commandActions.GetValueOrDefault(command.CommandName).BackCallback is { } back && !back(ScenarioPlayIndex, command.Parameters)) stops++;
        }
        backInterrupt = false;
    }
}
