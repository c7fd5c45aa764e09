using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Plays a story's script, command by command. What a command does is the business of its manager, a component below this one, which brings its
/// own rows of the command table.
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

    /// <summary>Shown at the end, when another story follows and when none does.</summary>
    [FromScene] private SceneObject scenarioNextEffect = null!, scenarioEndEffect = null!;

    /// <summary>Lies over everything while the interface is hidden, and brings it back.</summary>
    [FromScene] private SceneObject restoreDisplay = null!;

    private readonly Dictionary<string, ScenarioCommand> commandActions = [];
    private IScenarioCommandManager[] managers = [];
    private IScenarioCommanded? waitCommanded;
    private bool clickedInterrupt;
    private bool skipInterrupt;
    private bool backInterrupt;

    /// <summary>A part of the stage that carries out commands of its own.</summary>
    public interface IScenarioCommandManager
    {
        /// <summary>Its rows of the command table, by the names in <see cref="ScenarioScript"/>.</summary>
        IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands => [];

        /// <summary>Runs before each script, while its pictures and sounds are fetched.</summary>
        IEnumerator Load()
        {
            yield break;
        }

        /// <summary>A script begins: nothing of the last one may be left.</summary>
        void Reset();

        /// <summary>The script is over. Its last picture stays while the player gets his presents, but what sounds without end stops.</summary>
        void End() { }
    }

    public ScenarioMessageWindow ScenarioMessageWindow => scenarioMessageWindow;

    public ScenarioClickedSkipManager ScenarioClickedSkipManager => scenarioClickedSkipManager;

    public ScenarioFadeManager ScenarioFadeManager => scenarioFadeManager;

    public ScenarioChapter ScenarioChapter => scenarioChapter;

    public ScenarioPlayStruct? ScenarioPlayStruct { get; private set; }

    /// <summary>The command that comes next, or while one is carried out, that one.</summary>
    public int ScenarioPlayIndex { get; private set; }

    public bool IsPlaying => ScenarioPlayStruct is not null;

    /// <summary>The interface is hidden.</summary>
    public bool IsPictureOnly => restoreDisplay.Active;

    private bool IsOver => scenarioNextEffect.Active || scenarioEndEffect.Active;

    private List<ScenarioPlayCommandStruct> Script => ScenarioPlayStruct?.CommandList.ListData ?? [];

    /// <summary>A part of the stage, or none while it isn't built.</summary>
    public T? Manager<T>() where T : class, IScenarioCommandManager => managers.OfType<T>().FirstOrDefault();

    /// <summary>Plays a script to its end, waits for the closing tap and gives the music back.</summary>
    /// <param name="scenarioCommand">A script whose <see cref="Load"/> has run.</param>
    /// <param name="nextScenarioId">The story that follows, which the end announces.</param>
    public IEnumerator Play(ScenarioPlayStruct scenarioCommand, string nextScenarioId)
    {
        (ScenarioPlayStruct, ScenarioPlayIndex, waitCommanded) = (scenarioCommand, 0, null);
        clickedInterrupt = skipInterrupt = backInterrupt = false;
        foreach (var manager in managers) manager.Reset();
        sideMenu.SetDisplayMenu(false);
        scenarioNextEffect.Active = scenarioEndEffect.Active = false;
        var bgm = BgmService.Instance;
        var music = TutorialService.IsTutorialScenario() ? TutorialService.Instance.TutorialBgmCueName : bgm.WantedPathName;
        // Of a screen that has just opened, it may still be on its way.
        var isComing = bgm.IsStarting;
        var (wasPlaying, wasLooping) = (bgm.IsPlaying || isComing, bgm.IsLoop || isComing);
        bgm.Stop(MusicFadeMilliseconds);

        yield return PlayCommands();

        waitCommanded = null;
        StopAutoPlay();
        EndTalk();
        foreach (var manager in managers) manager.End();
        if (restoreDisplay.Active) DisplayPicture(false);
        sideMenu.SetDisplayMenu(true);
        scenarioMessageWindow.SetDisplayMessage(true);
        var isNext = APIHelper.IsSettingId(nextScenarioId);
        if (isNext) scenarioLogger.OnClearLog();
        var mark = isNext ? scenarioNextEffect : scenarioEndEffect;
        mark.Active = true;
        clickedInterrupt = false;
        yield return Wait.Until(() => clickedInterrupt);
        // It stays behind what the story brings, and asks for no tap any more.
        mark.Get<Animator>()?.Play("Tapped");

        clickedInterrupt = false;
        (ScenarioPlayStruct, ScenarioPlayIndex) = (null, 0);
        RemoveLoadedSheets();
        if (wasPlaying) bgm.Play(music, wasLooping, MusicFadeMilliseconds);
        else bgm.Stop(MusicFadeMilliseconds);
    }

    /// <summary>A tap anywhere on the stage.</summary>
    public void OnClick()
    {
        if (autoPlayStep is not null) StopAutoPlay();
        else if (IsPlaying) clickedInterrupt = true;
    }

    /// <summary>Brings a hidden interface back, closes a story that has ended, and else asks whether to skip the rest.</summary>
    public void OnBackKey()
    {
        if (IsPictureOnly) sideMenu.OnDisplayPicture();
        else if (IsOver) OnClick();
        else if (IsPlaying) sideMenu.OnSkip();
    }

    /// <summary>Leaves the rest of the script out.</summary>
    public void SkipScenario() => skipInterrupt = true;

    /// <summary>Goes back to the page before, unless the story is at a place where that makes no sense.</summary>
    public void BackPrevious()
    {
        var current = ScenarioPlayIndex - 1;
        if (current < 0 || current >= Script.Count) return;
        StopAutoPlay();
        if (commandActions.TryGetValue(Script[current].CommandName, out var command)) backInterrupt = command.IsBack;
    }

    /// <summary>Hides the whole interface, so that only the stage is seen, or brings it back.</summary>
    public void DisplayPicture(bool show)
    {
        // The button is slower than a finger that turns the last page meanwhile.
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
        var skip = false;
        while (ScenarioPlayIndex < Script.Count && !skipInterrupt)
        {
            var index = ScenarioPlayIndex;
            waitCommanded = CarryOut(Script[index], skip);
            ScenarioPlayIndex++;
            if (waitCommanded is null)
            {
                // A script that goes round without ever waiting must leave the player time to end it.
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
                // A page that turns by itself waits for nobody, and yet stays until all of it is shown.
                else if (skipType == ScenarioSkipType.StopOnce)
                {
                    yield return null;
                }
            }
            while (skipType == ScenarioSkipType.StopOnce && !skipInterrupt && !backInterrupt);
            if (backInterrupt) StepBack();
        }
    }

    /// <summary>A command that fails is left out, and the story goes on.</summary>
    private IScenarioCommanded? CarryOut(ScenarioPlayCommandStruct command, bool skip)
    {
        if (!commandActions.TryGetValue(command.CommandName, out var action))
        {
            // Those without a manager belong to a part of the stage that isn't there.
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

    /// <summary>Undoes all up to the second place where a step back may end: the first one is the page that the player is leaving.</summary>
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
