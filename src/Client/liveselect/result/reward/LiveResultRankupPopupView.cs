using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up that shows the player's new rank with its limits for stamina and friends. The player's favourite idol speaks a line.</summary>
public sealed class LiveResultRankupPopupView : FramedPopupView, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private StandardText preRankText = null!, nowRankText = null!, preStaminaText = null!, nowStaminaText = null!, preFriendText = null!,
        nowFriendText = null!;

    /// <summary>Disabled until the opening animation of the pop-up has ended.</summary>
    [FromScene] private Animator rankupAnimator = null!;
    [FromScene] private CharacterVoiceId[] characterVoices = [];
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        yield return APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("userDataCache/userrankmst", new UserRankMstList()),
            APIHelper.SendOrFindCacheAsync("user/userparameter", new UserParameterStruct()));
        UpdateText();
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        UserStruct user = new();
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/userStruct", user, reply => user = reply);
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeLevelUp);
        CharacterVoiceService.Instance.Play(characterVoices, user.CharacterId);
        ShowWhenOpen(() => rankupAnimator.Enabled = true);
    }

    protected override void OnClose() => Close(context.OnClose);

    private void UpdateText()
    {
        var ranks = UserService.Instance.StructCache.Get<UserRankMstList>()!.ListData;
        var rank = UserService.Instance.StructCache.Get<UserParameterStruct>()!.Rank;
        var now = ranks.Find(each => each.Rank == rank) ?? ranks[^1];
        var before = ranks.Find(each => each.Rank == rank - context.RankupCount) ?? ranks[0];
        preRankText.SetTextParams(before.Rank);
        nowRankText.SetTextParams(now.Rank);
        preStaminaText.SetTextParams(before.MaxStamina);
        nowStaminaText.SetTextParams(now.MaxStamina);
        preFriendText.SetTextParams(before.MaxFriend);
        nowFriendText.SetTextParams(now.MaxFriend);
    }

    public sealed class Context : TivaneViewContext
    {
        public Action? OnClose;

        /// <summary>The number of ranks that the player has gained at once.</summary>
        public int RankupCount;

        /// <summary>Creates sample data by finishing a song on the server, which takes a new player from rank 1 to rank 2.</summary>
        public override IEnumerator FillSample()
        {
            yield return new LiveResultView.Context().FinishSample(static _ => { });
            RankupCount = 1;
        }
    }
}
