using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows another player's pass, with buttons to send a friend request or withdraw it.</summary>
public sealed class FriendDetailView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private FriendManager manager = null!;
    [FromScene] private PlayerPass pass = null!;
    [FromScene] private StandardButton applyButton = null!, cancelButton = null!;
    [FromScene] private SceneObject friendMark = null!;
    private readonly APIReceiver<OtherUserStruct> apiReceiver = new();
    private Context context = new();
    private bool isLeaving;

    public override bool FillsScreen => true;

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

    /// <summary>Fills the pass. The step ends when all pictures are loaded or took too long.</summary>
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

    /// <summary>Called when the server has replied to a friend request, and when the view closes.</summary>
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

        /// <summary>Details of the shown player. If null, the view requests them from the server.</summary>
        public OtherUserStruct? DetailData;
        public Action? OnClose;

        /// <summary>
        /// Sample data: a player from one of the friend lists. Opens the friends screen first, because this view lies over it and returns to it.
        /// </summary>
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
