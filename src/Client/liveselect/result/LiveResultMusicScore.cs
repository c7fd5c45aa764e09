using System.Collections;

namespace Tivane;

/// <summary>The first panel of the result screen: how often each judgement was reached, the score and the rank.</summary>
public sealed class LiveResultMusicScore : Component
{
    private const string InAnimationName = "In", ClearAnimationName = "LiveCrearEffect", NewRecordAnimationName = "Newrecord";

    /// <summary>The letter of the rank. <see cref="rankAddtiveImage"/> shows the same letter with additive blending, as a glow.</summary>
    [FromScene] private ImageSelector rankImage = null!;
    [FromScene] private Image rankAddtiveImage = null!;
    [FromScene] private SceneObject newRecordObject = null!, nextButton = null!, skipArea = null!;

    /// <summary>
    /// The animators of rank and medal have a state for each rank or clear type. The other animations start when their objects are activated.
    /// </summary>
    [FromScene] private Animator animator = null!, clearAnimator = null!, rankAnimator = null!, newRecordAnimator = null!, medalAnimator = null!;

    /// <summary>The numbers of perfect, great, good and missed notes, and the longest combo, in this order.</summary>
    [FromScene] private LiveResultParameter[] resultParameters = [];

    /// <summary>The score of this song and the player's highest score, in this order.</summary>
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
        // The object is still inactive, so OnCreate hasn't set up the sprites yet.
        rankImage.Setup();
        rankImage.SelectedKey = finish.Rank.ToString();
        (rankAddtiveImage.Sprite, rankAddtiveImage.Enabled) = (rankImage.Sprite, rankImage.SpriteEnabled);
    }

    /// <param name="onEndTransition">Called when all numbers and the rank are shown.</param>
    /// <param name="openPopupAction">
    /// Called last, after a short pause in which the player can look at the result; without the pause if the player skips the animation.
    /// </param>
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
