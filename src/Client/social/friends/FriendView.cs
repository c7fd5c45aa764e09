using System.Collections;
using System.Globalization;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The friends screen, with lists of friends, received friend requests and sent ones.</summary>
public sealed class FriendView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    /// <summary>The capacity shown for sent friend requests, and for any list whose capacity is unknown.</summary>
    private const int maxListCapacity = ConstList.FRIEND_RQUEST_MAX;

    /// <summary>The rows of the list, by player id. Players who stay in the list keep their row, so that its picture isn't loaded again.</summary>
    private readonly Dictionary<string, FriendObject> rows = [];

    [FromScene] private FriendManager manager = null!;
    [FromScene] private TabGroup tabGroup = null!;
    [FromScene] private SceneObject container = null!, friendExists = null!, nobody = null!;
    [FromScene] private Template friendObject = null!;
    [FromScene] private StandardText friendNotExists = null!, sortTypeText = null!, sortOrderText = null!, friendCount = null!;
    [FromScene] private Transform sortArrow = null!;
    [FromScene] private Animator animator = null!;
    private bool isDescendingOrdered;
    private SortType sortType = SortType.Login;

    /// <summary>The list that the player has selected, and the list to which <see cref="friendList"/> belongs.</summary>
    private FriendType currentType, shownType;

    /// <summary>In the order in which the server has sent the players.</summary>
    private List<FriendStruct> friendList = [];

    public enum SortType
    {
        Login = 0,
        Rank = 1,
        Character = 2,
        Rare = 3,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        manager.Initialize(RefreshList);
        // The tabs are in the order of FriendType, without its first value.
        currentType = (FriendType)(tabGroup.SelectedIndex + 1);
        yield return GetFriends();
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        animator.Play("Arrive");
        yield break;
    }

    /// <param name="index">A <see cref="FriendType"/>. For any other number, the selected tab determines the list.</param>
    private void OnClickTab(int index = -1)
    {
        currentType = Enum.IsDefined((FriendType)index) ? (FriendType)index : (FriendType)(tabGroup.SelectedIndex + 1);
        RefreshList();
    }

    private void RefreshList() => StartStep(GetFriends());

    private IEnumerator GetFriends()
    {
        yield return APIService.Instance.SendAsync("friend/collect", new FriendListStruct { FriendType = currentType }, reply =>
        {
            // If the server has refused the request, the old list stays, unless it belongs to another tab.
            if (reply.StatusCode == StatusCode.OK || shownType != reply.FriendType) friendList = reply.FriendList.ListData;
            shownType = reply.FriendType;
        });
        SetUp();
    }

    private void SetUp()
    {
        var friends = Sort();
        friendExists.Active = friends.Count > 0;
        nobody.Active = friends.Count == 0;
        foreach (var gone in rows.Keys.Except(friends.Select(static friend => friend.PlayerId)).ToArray())
        {
            rows[gone].Object.Destroy();
            rows.Remove(gone);
        }
        for (var i = 0; i < friends.Count; i++)
        {
            var data = friends[i];
            if (!rows.TryGetValue(data.PlayerId, out var row)) rows.Add(data.PlayerId, row = friendObject.Create<FriendObject>(container));
            row.SetUp(currentType, data, manager);
            row.Object.SiblingIndex = i;
        }
        var (text, capacity) = currentType switch
        {
            FriendType.Friend => ("Friend038", UserService.Instance.StructCache.Get<UserParameterStruct>()?.MaxFriend ?? maxListCapacity),
            FriendType.PendingFriendRequest => ("Friend039", ConstList.FRIEND_APPROVAL_PENDING_MAX),
            FriendType.SendingFriendRequest => ("Friend040", maxListCapacity),
            _ => (friendNotExists.TextId, maxListCapacity),
        };
        friendNotExists.SetTextId(text);
        friendCount.Text = string.Create(CultureInfo.InvariantCulture, $"{friends.Count}/{capacity}");
    }

    /// <summary>Sorts the list. For logins, "ascending" means the most recent one first. Players with equal values keep the server's order.</summary>
    private List<FriendStruct> Sort()
    {
        return sortType switch
        {
            SortType.Login => By(static friend => friend.LastLoginAt, StringComparer.Ordinal, !isDescendingOrdered),
            SortType.Rank => By(static friend => friend.Rank, null, isDescendingOrdered),
            SortType.Character => By(static friend => friend.CharacterId, StringComparer.Ordinal, isDescendingOrdered),
            _ => By(static friend => friend.Rarity, null, isDescendingOrdered),
        };

        List<FriendStruct> By<T>(Func<FriendStruct, T> key, IComparer<T>? comparer, bool greatestFirst) =>
            [.. greatestFirst ? friendList.OrderByDescending(key, comparer) : friendList.OrderBy(key, comparer)];
    }

    private void OnClickSortTypeButton() => ViewService.Instance.AddView(new FriendSortPopup.Context
    {
        SelectedIndex = (int)sortType,
        CloseAction = index =>
        {
            if (!Enum.IsDefined((SortType)index)) return;
            sortType = (SortType)index;
            sortTypeText.SetTextId(sortType switch
            {
                SortType.Login => "Friend055",
                SortType.Rank => "Friend056",
                SortType.Character => "Friend057",
                _ => "Friend058",
            });
            SetUp();
        },
    });

    private void OnClickSortOrderButton()
    {
        isDescendingOrdered = !isDescendingOrdered;
        sortArrow.Angles += new Vector3(0, 0, 180);
        sortOrderText.SetTextId(isDescendingOrdered ? "IdolMenuCardList006" : "IdolMenuCardList005");
        SetUp();
    }

    private void OnClickSearchButton() => ViewService.Instance.AddView(new FriendSearchPopup.Context
    {
        PlayerId = UserService.Instance.StructCache.Get<UserStruct>()?.PlayerId ?? "",
        SearchAction = manager.SearchFriend,
    });

    /// <summary>Returns to the home screen, unless another player's pass lies over this screen. That view handles the back button itself.</summary>
    private void OnClickBackButton()
    {
        if (ViewService.Instance.GetView<FriendDetailView>() is null) ViewService.Instance.ChangeView(new HomeView.Context());
    }

    public sealed class Context : TivaneViewContext;
}
