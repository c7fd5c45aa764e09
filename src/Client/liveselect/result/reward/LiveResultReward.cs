using System.Collections;

namespace Tivane;

/// <summary>
/// The panel of the result screen with the rewards of the song: experience, gold, friend points and items. Pop-ups for a new rank and new songs
/// follow.
/// </summary>
public sealed class LiveResultReward : Component
{
    /// <summary>"Out" moves the panel with the score out and this one in.</summary>
    private const string RewardInAnimationName = "Out", BoostAnimationName = "Boost";

    [FromScene] private Animator animator = null!;
    [FromScene] private SceneObject skipArea = null!, rewardItemGroup = null!;

    /// <summary>The counting amounts, indexed by <see cref="RewardState"/>.</summary>
    [FromScene] private List<LiveResultRewardParameter> rewardParameters = [];
    [FromScene] private LiveResultExpRewardParameter rewardExpParameter = null!;
    [FromScene] private Template rewardItemObject = null!;

    /// <summary>Show the factor by which the stamina boost has multiplied the rewards, once beside the amounts and once beside the items.</summary>
    [FromScene] private ImageSelector boostImage = null!, boostItemImage = null!;
    [FromScene] private Animator boostAnimator = null!, boostItemAnimator = null!;
    private readonly List<LiveResultRewardItem> rewardItemList = [];
    private LiveFinishStruct finishStruct = new();
    private Step? transition;

    public enum RewardState
    {
        Gold = 0,
        FriendPoint = 1,
    }

    public bool IsInitialized => rewardItemList.TrueForAll(static item => item.IsInitialized);

    /// <summary>Whether the animations of this panel or the pop-ups after them are still running.</summary>
    public bool IsShowingRewards { get; private set; }

    public void SetParameters(LiveFinishStruct finish)
    {
        finishStruct = finish;
        var player = UserService.Instance.StructCache;
        var money = player.Get<UserMoneyStruct>() ?? new();
        rewardExpParameter.SetExpParameter(player.Get<UserParameterStruct>()!, finish.RankUp!, finish.Exp);
        rewardParameters[(int)RewardState.Gold].SetParameter(money.Gold - finish.Gold, finish.Gold);
        rewardParameters[(int)RewardState.FriendPoint].SetParameter(money.FriendPoint - finish.FriendPoint, finish.FriendPoint);
        boostImage.SelectedKey = boostItemImage.SelectedKey = finish.LiveBoost.ToString();
        foreach (var item in finish.Items!.ListData)
        {
            var cell = rewardItemObject.Create<LiveResultRewardItem>(rewardItemGroup);
            cell.SetItem(item);
            rewardItemList.Add(cell);
        }
    }

    public void RewardTransitionParameters()
    {
        IsShowingRewards = true;
        skipArea.Active = true;
        transition = StartStep(TransitionParameters());
    }

    /// <summary>Stops the animations and shows the final values. The pop-ups for a new rank and new songs still open.</summary>
    public IEnumerator SkipRewardAnimation()
    {
        transition?.Stop();
        skipArea.Active = false;
        AnimationHelper.SkipAnimation(animator, RewardInAnimationName);
        foreach (var parameter in rewardParameters) parameter.UpdateParameter();
        foreach (var item in rewardItemList) item.SkipAnimation();
        ShowBoost();
        if (finishStruct.LiveBoost != LiveBoostType.None)
        {
            AnimationHelper.SkipAnimation(boostAnimator, BoostAnimationName);
            AnimationHelper.SkipAnimation(boostItemAnimator, BoostAnimationName);
        }
        yield return rewardExpParameter.SkipParameter();
        yield return OpenMusicUnlockPopup();
    }

    private IEnumerator TransitionParameters()
    {
        yield return AnimationHelper.WaitEndPlayAnimation(animator, RewardInAnimationName);
        ShowBoost();
        yield return rewardExpParameter.TransitionParameter();
        foreach (var parameter in rewardParameters) yield return parameter.TransitionParameter();
        foreach (var item in rewardItemList) yield return item.PlayAnimation();
        skipArea.Active = false;
        yield return OpenMusicUnlockPopup();
    }

    private void ShowBoost() => boostImage.Object.Active = boostItemImage.Object.Active = finishStruct.LiveBoost != LiveBoostType.None;

    private IEnumerator OpenMusicUnlockPopup()
    {
        foreach (var music in finishStruct.RankUp!.UnLockMusicList!.ListData)
            yield return ResultPopup.Show(onClose => new LiveResultMusicUnlockView.Context { UnLockMusicStruct = music, OnClose = onClose });
        IsShowingRewards = false;
    }
}
