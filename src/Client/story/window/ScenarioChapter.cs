using System.Collections;

namespace Tivane;

/// <summary>The chapter card of a story: shows the title, and the numbers of chapter and episode.</summary>
public sealed class ScenarioChapter : Component, ScenarioPlayer.IScenarioCommandManager
{
    /// <summary>The card's animator states. They follow one another: the card opens, stays, closes, and is invisible.</summary>
    public const string StateStartName = "Start", StateRepeatName = "Repeat", StateEndName = "End", StateWaitName = "Wait";

    [FromScene] private Animator animator = null!;
    [FromScene] private StandardText titleText = null!, chapterNumberText = null!;

    /// <summary>Parts of the chapter card that are hidden if the story has no chapter number.</summary>
    [FromScene] private List<SceneObject> chapterDisplayes = [];

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands => [new("Chapter", new(CommandChapter, IsBack: false))];

    public void Reset() => animator.Object.Active = false;

    /// <summary>Hides the chapter card, because the player may skip the story while the card is shown.</summary>
    public void End() => Reset();

    /// <param name="titleTextId">The title itself, not a text id.</param>
    /// <param name="chapterNumber">0 if the story belongs to no chapter.</param>
    /// <param name="scenarioNumber">Number of the episode; 0 if it has none.</param>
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

    /// <summary>
    /// The wait while the chapter card is shown. The first tap finishes the card's opening animation, the second one closes the card. Without taps,
    /// the card closes after a while.
    /// </summary>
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
