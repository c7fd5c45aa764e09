namespace Tivane;

/// <summary>The message window of a story: a name plate, and a text that appears letter by letter.</summary>
public sealed class ScenarioMessageWindow : Component, ScenarioPlayer.IScenarioCommandManager
{
    /// <summary>Key of the name plate for speakers who have none of their own.</summary>
    private const string defaultNameKey = "98";

    /// <summary>Seconds after the last letter in which a tap doesn't turn the page yet: the player may have tapped to complete the text.</summary>
    private const float LingerSeconds = 0.2f;

    [FromScene] private ScenarioClickedSkipManager skipManager = null!;
    [FromScene] private StandardText nameText = null!, messageText = null!;
    [FromScene] private Animator windowAnimator = null!;
    [FromScene] private Image nameImage = null!;

    /// <summary>The line around the message window. It has the speaker's colour.</summary>
    [FromScene] private Image seam = null!;
    [FromScene] private List<NameContext> nameContexts = [];
    [FromScene] private ScenarioLogger scenarioLogger = null!;
    [FromScene] private SceneObject nextIcon = null!;
    [FromScene] private ScenarioAnimation windowAnimation = null!;

    /// <summary>Runs until the text has been complete for <see cref="LingerSeconds"/>.</summary>
    private Tween tween;

    public enum PageControl
    {
        /// <summary>The page turns when the player taps.</summary>
        InputWait = 0,

        /// <summary>The page turns automatically when its whole text has appeared. A tap doesn't complete the text.</summary>
        MessageWait = 1,

        /// <summary>The page turns automatically when its whole text has appeared. A tap completes the text at once.</summary>
        NoWait = 2,
    }

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands =>
    [
        new("DisplayWindow", new(CommandDisplayWindow, BackLog)),
        new("ChageWindow", new(CommandChageWindow, BackLog)),
        new("AnimationWindow", new(CommandAnimationWindow, BackLog)),
    ];

    private SceneObject Window => windowAnimator.Object;

    /// <summary>Whether the text is still appearing, or has been complete for less than <see cref="LingerSeconds"/>.</summary>
    public bool IsShowingMessage() => tween.IsRunning;

    public void Reset()
    {
        Window.Active = false;
        SetDisplayMessage(false);
    }

    /// <summary>Makes the message window invisible (true), even if the script shows it meanwhile, or visible again (false).</summary>
    public void SetDisplayMessage(bool isHide)
    {
        windowAnimator.Enabled = !isHide;
        Window.Get<CanvasGroup>()!.Alpha = isHide ? 0 : 1;
    }

    /// <param name="name">Name of the speaker. It may contain tags for the player's name.</param>
    /// <param name="nameKey">Key of the name plate.</param>
    /// <param name="message">Text of the page. It may contain tags for the player's name.</param>
    /// <param name="pageControl">How the page is turned.</param>
    /// <param name="voiceId">Cue name of the page's voice. The log uses it to repeat the voice.</param>
    /// <param name="voiceChara">Id of the idol who speaks, for the log.</param>
    /// <param name="onNext">Called when the player turns the page.</param>
    public IScenarioCommanded ShowMessage(string name, string nameKey, string message, PageControl pageControl, string voiceId, string voiceChara,
        Action? onNext)
    {
        var log = new ScenarioLogger.Log
        {
            NameKey = nameKey,
            CharancterName = LanguageHelper.GetConvertTagText(name),
            Messege = LanguageHelper.GetConvertTagText(message),
            VoiceId = voiceId,
            VoiceChara = voiceChara,
        };
        scenarioLogger.AddLog(log);
        Show(log);
        var length = messageText.TextLength;
        // TextSpeedType.None stands for the speed that the player has chosen.
        var seconds = length * OptionHelper.GetTextSpeed(TextSpeedType.None);
        nextIcon.Active = false;
        tween = skipManager.GetTween().Timer(seconds + LingerSeconds).SetTarget(Transform).OnComplete(() => nextIcon.Active = true).UpdateNow();
        skipManager.GetTween().Timer(seconds).SetTarget(Transform).OnUpdate(share => messageText.VisibleCount = (int)(length * share)).UpdateNow();
        return new ScenarioPageWaitCommanded(this, pageControl, () =>
        {
            if (!IsShowingMessage()) onNext?.Invoke();
        });
    }

    /// <summary>Shows the window as it was before the command with this index.</summary>
    public void BackLog(int index)
    {
        var log = scenarioLogger.BackLog(index);
        if (log is null or { LogType: ScenarioLogger.LogType.Hide }) Window.Active = false;
        else if (log.LogType == ScenarioLogger.LogType.Animation) windowAnimation.Play(log.AnimationType, true, 0);
        else Show(log);
    }

    private void Show(ScenarioLogger.Log log)
    {
        Window.Active = true;
        var plate = nameContexts.Find(context => context.Key == log.NameKey) ?? nameContexts.Find(static context => context.Key == defaultNameKey)!;
        (nameImage.Sprite, nameText.FontColor, ((Label)nameText).OutlineColor) = (plate.Sprite, plate.FontColor, plate.Rim);
        seam.Color = nextIcon.Get<Image>()!.Color = plate.Color;
        (nameText.Text, messageText.Text, messageText.VisibleCount) = (log.CharancterName, log.Messege, int.MaxValue);
        nameImage.Object.Active = log.CharancterName.Length > 0;
    }

    private IScenarioCommanded? CommandDisplayWindow(int index, List<string> parameters, bool skip)
    {
        Window.Active = ScenarioHelper.GetBool(parameters, 0, true, nameof(CommandDisplayWindow));
        scenarioLogger.AddLog(new() { LogType = ScenarioLogger.LogType.Hide });
        return null;
    }

    /// <summary>
    /// Does nothing, because there is only one message window. Scripts put this command after a label, because a jump to a label passes over the next
    /// command.
    /// </summary>
    private IScenarioCommanded? CommandChageWindow(int index, List<string> parameters, bool skip) => null;

    private IScenarioCommanded? CommandAnimationWindow(int index, List<string> parameters, bool skip)
    {
        var state = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandAnimationWindow));
        windowAnimation.Play(state, false, 0);
        scenarioLogger.AddLog(new() { LogType = ScenarioLogger.LogType.Animation, AnimationType = state });
        return null;
    }

    public sealed class NameContext
    {
        /// <summary>An idol's id, "97" for the player, "98" for all other speakers.</summary>
        public string Key = "";
        public Sprite? Sprite;
        public FontColor FontColor = FontColor.White;

        /// <summary>The speaker's colour, and the colour of the outline around the letters of the name.</summary>
        public Color Color, Rim;
    }

    private sealed class ScenarioPageWaitCommanded(ScenarioMessageWindow parent, PageControl pageControl, Action clickedCallback) : IScenarioCommanded
    {
        public ScenarioWaitType WaitType => pageControl switch
        {
            PageControl.InputWait => ScenarioWaitType.Click,
            PageControl.MessageWait when parent.IsShowingMessage() => ScenarioWaitType.NotClick,
            _ => ScenarioWaitType.None,
        };

        public ScenarioSkipType SkipType => parent.IsShowingMessage() ? ScenarioSkipType.StopOnce : ScenarioSkipType.Stop;

        public Action? ClickedCallback { get; } = clickedCallback;

        public bool AsksForTap => pageControl == PageControl.InputWait;
    }
}
