using System.Collections;

namespace Tivane;

/// <summary>What the player has made of the song: judgements, score, and the rank that lands on them.</summary>
public sealed class LiveResultMusicScore : Component
{
    private const string InAnimationName = "In", ClearAnimationName = "LiveCrearEffect", NewRecordAnimationName = "Newrecord";

    /// <summary>The rank's letter, and once more as light.</summary>
    [FromScene] private ImageSelector rankImage = null!;
    [FromScene] private Image rankAddtiveImage = null!;
    [FromScene] private SceneObject newRecordObject = null!, nextButton = null!, skipArea = null!;

    /// <summary>Rank and medal have a state for each rank and clear type; the others begin by themselves as their objects appear.</summary>
    [FromScene] private Animator animator = null!, clearAnimator = null!, rankAnimator = null!, newRecordAnimator = null!, medalAnimator = null!;

    /// <summary>Perfect, great, good, miss and the longest combo.</summary>
    [FromScene] private LiveResultParameter[] resultParameters = [];

    /// <summary>The score and the best one.</summary>
    [FromScene] private LiveResultParameter[] resultScores = [];
    [FromScene] private float waitTime = 0.5f;
    private LiveFinishStruct finishStruct = new();
    private Step? transition;
    private Action? onEndTransition, openPopupAction;

    private bool IsHighScore => finishStruct.PreHighScore < finishStruct.Score;

    public void SetParameters(LiveFinishStruct finish)
    {
        finishStruct = finish;
        int[] counts = [finish.Perfect, finish.Great, finish.Good, finish.Miss, finish.Combo];
        for (var i = 0; i < resultParameters.Length; i++) resultParameters[i].SetParameter(counts[i]);
        resultScores[0].SetParameter(finish.Score);
        resultScores[1].SetParameter(Math.Max(finish.Score, finish.PreHighScore));
        // Its object is still hidden.
        rankImage.Setup();
        rankImage.SelectedKey = finish.Rank.ToString();
        (rankAddtiveImage.Sprite, rankAddtiveImage.Enabled) = (rankImage.Sprite, rankImage.SpriteEnabled);
    }

    /// <param name="onEndTransition">All is shown.</param>
    /// <param name="openPopupAction">Comes last, after a moment to take it in.</param>
    public void MusicScoreTransitionParameters(Action onEndTransition, Action openPopupAction)
    {
        (this.onEndTransition, this.openPopupAction) = (onEndTransition, openPopupAction);
        skipArea.Active = true;
        transition = StartStep(TransitionParameters());
    }

    public void SkipMusicScoreAnimation()
    {
        transition?.Stop();
        foreach (var number in resultParameters.Concat(resultScores)) number.UpdateParameter();
        ShowRank();
        nextButton.Active = true;
        skipArea.Active = false;
        onEndTransition?.Invoke();
        AnimationHelper.SkipAnimation(animator, InAnimationName);
        AnimationHelper.SkipAnimation(clearAnimator, ClearAnimationName);
        AnimationHelper.SkipAnimation(rankAnimator, finishStruct.Rank.ToString());
        AnimationHelper.SkipAnimation(medalAnimator, finishStruct.ClearType.ToString());
        if (IsHighScore) AnimationHelper.SkipAnimation(newRecordAnimator, NewRecordAnimationName);
        openPopupAction?.Invoke();
    }

    private IEnumerator TransitionParameters()
    {
        yield return AnimationHelper.WaitEndAnimation(animator, InAnimationName);
        foreach (var number in resultParameters) yield return number.TransitionParameter();
        medalAnimator.Play(finishStruct.ClearType.ToString(), 0, 0);
        yield return Wait.Seconds(waitTime);
        foreach (var number in resultScores) yield return number.TransitionParameter();
        ShowRank();
        yield return AnimationHelper.WaitEndPlayAnimation(rankAnimator, finishStruct.Rank.ToString());
        skipArea.Active = false;
        onEndTransition?.Invoke();
        yield return Wait.Seconds(waitTime);
        openPopupAction?.Invoke();
        nextButton.Active = true;
    }

    private void ShowRank()
    {
        rankImage.Object.Active = true;
        newRecordObject.Active = IsHighScore;
    }
}
