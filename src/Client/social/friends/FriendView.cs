using System.Collections;
using System.Globalization;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Friends, and those who want to become one.</summary>
public sealed class FriendView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    /// <summary>Where nothing else is known, as for the requests that he has sent.</summary>
    private const int maxListCapacity = ConstList.FRIEND_RQUEST_MAX;

    /// <summary>Who is in the list already keeps his row, and so his picture, whatever happens to the others.</summary>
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
    private FriendType currentType, shownType;

    /// <summary>In the server's order.</summary>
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
        currentType = (FriendType)(tabGroup.SelectedIndex + 1);
        yield return GetFriends();
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        animator.Play("Arrive");
        yield break;
    }

    /// <param name="index">A relation; the chosen tab's where it is none.</param>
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
            // Refused, it leaves what was there, unless that is another list.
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

    /// <summary>In ascending order the shortest time since the last login comes first. Equal ones stay as the server has them.</summary>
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

    /// <summary>Somebody who is looked at closely lies over this screen, and goes first.</summary>
    private void OnClickBackButton()
    {
        if (ViewService.Instance.GetView<FriendDetailView>() is null) ViewService.Instance.ChangeView(new HomeView.Context());
    }

    public sealed class Context : TivaneViewContext;
}
