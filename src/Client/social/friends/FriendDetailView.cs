using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Another player's pass, and the way to become his friend.</summary>
public sealed class FriendDetailView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private FriendManager manager = null!;
    [FromScene] private PlayerPass pass = null!;
    [FromScene] private StandardButton applyButton = null!, cancelButton = null!;
    [FromScene] private SceneObject friendMark = null!;
    private readonly APIReceiver<OtherUserStruct> apiReceiver = new();
    private Context context = new();
    private bool isLeaving;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        context = viewLoadEvent.GetContext<Context>() ?? context;
        if (context.DetailData is null) yield return GetDetail();
        apiReceiver.OnReceive = detail =>
        {
            context.DetailData = detail;
            StartStep(SetUp());
        };
        yield return SetUp();
    }

    protected override void OnDestroy() => RemoveReceiver();

    private IEnumerator GetDetail() =>
        APIService.Instance.SendAsync("user/otheruser", new OtherUserStruct { PlayerId = context.OverviewData.PlayerId }, reply => context.DetailData = reply);

    /// <summary>Ends when all pictures are there, or can't be waited for.</summary>
    private IEnumerator SetUp()
    {
        var (overview, detail) = (context.OverviewData, context.DetailData!);
        pass.Show(overview.Nickname, overview.Rank, overview.Comments, overview.LastLoginAt);
        SetUpFriendButton(detail.FriendType);
        yield return APIHelper.SideBySide(pass.ShowFavorite(overview.CardId, overview.CharacterId), pass.ShowUnit(detail.Deck, detail.CardList));
    }

    private void SetUpFriendButton(FriendType type)
    {
        applyButton.Object.Active = type is FriendType.NotFriend or FriendType.PendingFriendRequest;
        cancelButton.Object.Active = type == FriendType.SendingFriendRequest;
        friendMark.Active = type == FriendType.Friend;
    }

    private void OnClickApplyButton() => manager.ConfirmApply(context.OverviewData, apiReceiver);

    private void OnClickCancelButton() => manager.ConfirmCancel(context.OverviewData, apiReceiver);

    /// <summary>The answer to a request has been read.</summary>
    private void RemoveReceiver()
    {
        if (APIService.IsValid) APIService.Instance.RemoveReceiver(apiReceiver);
    }

    private void OnClickBackButton()
    {
        if (isLeaving) return;
        isLeaving = true;
        context.OnClose?.Invoke();
        ViewService.Instance.RemoveView(this);
    }

    public sealed class Context : TivaneViewContext
    {
        public FriendStruct OverviewData = new();

        /// <summary>Asked for when nobody has brought it.</summary>
        public OtherUserStruct? DetailData;
        public Action? OnClose;

        /// <summary>His pass lies over the friends, and back leads to them.</summary>
        public override IEnumerator FillSample()
        {
            foreach (var type in (FriendType[])[FriendType.PendingFriendRequest, FriendType.Friend, FriendType.NotFriend])
                if (OverviewData.PlayerId.Length == 0)
                    yield return APIService.Instance.SendAsync("friend/collect", new FriendListStruct { FriendType = type },
                        list => OverviewData = list.FriendList.ListData.FirstOrDefault() ?? OverviewData);
            var friends = new FriendView.Context();
            if (ViewService.Instance.GetView<FriendView>() is null) yield return ViewService.Instance.ChangeView(friends.GetViewPath(), friends);
        }
    }
}
