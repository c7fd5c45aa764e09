using System.Collections;

namespace Tivane;

/// <summary>The card with the story's title.</summary>
public sealed class ScenarioChapter : Component, ScenarioPlayer.IScenarioCommandManager
{
    public const string StateStartName = "Start", StateRepeatName = "Repeat", StateEndName = "End", StateWaitName = "Wait";

    [FromScene] private Animator animator = null!;
    [FromScene] private StandardText titleText = null!, chapterNumberText = null!;

    /// <summary>What is there only where chapters have numbers.</summary>
    [FromScene] private List<SceneObject> chapterDisplayes = [];

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands => [new("Chapter", new(CommandChapter, IsBack: false))];

    public void Reset() => animator.Object.Active = false;

    /// <summary>A story may be skipped while its card is shown.</summary>
    public void End() => Reset();

    /// <param name="titleTextId">The title as it is.</param>
    /// <param name="chapterNumber">0 for none.</param>
    /// <param name="scenarioNumber">0 for none.</param>
    public void SetChapterInfo(string titleTextId, int chapterNumber, int scenarioNumber)
    {
        titleText.Text = scenarioNumber == 0 ? titleTextId : LanguageService.Instance.Text("Scenario013", scenarioNumber) + titleTextId;
        if (chapterNumber != 0) chapterNumberText.SetTextParams(chapterNumber);
        foreach (var part in chapterDisplayes) part.Active = chapterNumber != 0;
    }

    private ScenarioChapterCommanded CommandChapter(int index, List<string> parameters, bool skip)
    {
        animator.Object.Active = true;
        animator.Play(StateStartName, 0, 0);
        StartStep(HideAtEnd());
        return new(animator);

        IEnumerator HideAtEnd()
        {
            yield return Wait.Until(() => animator.IsPlaying(StateWaitName));
            animator.Object.Active = false;
        }
    }

    /// <summary>A tap shows the whole card, the next one closes it; it closes by itself as well.</summary>
    private sealed class ScenarioChapterCommanded(Animator animator) : IScenarioCommanded
    {
        public ScenarioWaitType WaitType => !animator.IsActive || animator.IsPlaying(StateWaitName) ? ScenarioWaitType.None : ScenarioWaitType.Click;

        public ScenarioSkipType SkipType => !animator.IsActive || animator.IsPlaying(StateRepeatName) ? ScenarioSkipType.Stop : ScenarioSkipType.StopOnce;

        public bool AsksForTap => true;

        public Action ClickedCallback => () =>
        {
            if (!animator.IsActive) return;
            if (animator.IsPlaying(StateStartName)) animator.Play(StateRepeatName, 0, 0);
            else if (animator.IsPlaying(StateRepeatName)) animator.Play(StateEndName, 0, 0);
        };
    }
}
