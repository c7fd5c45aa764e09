using System.Globalization;
using System.Reflection;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A list of cards that can be filtered and sorted. Every screen that shows the player's cards has one, and fills its cells by a method of its own.
/// </summary>
public sealed class IdolMenuCardManager : Component, IUpdate
{
    /// <summary>A list grows row by row over its first frames, or it would make the game stumble.</summary>
    private const int CellsAtOnce = 7, CellsPerFrame = 14;

    private static readonly Dictionary<string, FieldInfo> fields = typeof(UserCardBaseStruct).GetFields().ToDictionary(static field => field.Name);

    private readonly IdolMenuSortView.NextSortType[] secondSortType = [IdolMenuSortView.NextSortType.CardId];
    private readonly Dictionary<UserCardBaseStruct, IdolMenuCardData> cardDataList = [];

    /// <summary>Has an <see cref="IdolMenuCardData"/>.</summary>
    [FromScene] private Template cardPrefab = null!;
    [FromScene] private Transform cardListPosition = null!;

    /// <summary>Stands for no card, before all others: it takes one out of its slot.</summary>
    [FromScene] private IdolMenuCardData? detachCard;
    [FromScene] private IdolMenuFilterSort filterSort = null!;

    /// <summary>Between the rows when no values hang below the cards; without it, as much as with them.</summary>
    [FromScene] private float? closeRows;

    /// <summary>Shown in place of cards where there are none.</summary>
    [FromScene] private SceneObject? empty;
    private List<UserCardBaseStruct> firstUserCardList = [];
    private Dictionary<string, IdolMenuFilterView.FilterType> nowFilter = [];
    private bool isOrderby = true;
    private IdolMenuSortView.SortType sortType = IdolMenuSortView.SortType.UserCardId;
    private Action<IdolMenuCardData, UserCardBaseStruct?>? setCard;
    private Func<UserCardBaseStruct, bool>? comesLast;
    private Action? onDone;
    private string? selectedId;
    private Queue<UserCardBaseStruct> due = [];

    /// <summary>Between the rows when a value hangs below each card, as the scene has it.</summary>
    private float? roomForValues;

    /// <summary>What the list is like now, to be handed on and given back.</summary>
    public FilterSortData FilterSort { get; set; } = new();

    /// <summary>The cards that are shown, in their order.</summary>
    public List<UserCardBaseStruct> UserCardList { get; private set; } = [];

    /// <summary>Whether each card has its cell. Until then the list is shorter than it will be.</summary>
    public bool IsComplete => due.Count == 0;

    /// <param name="userCardList">All cards, before any is left out.</param>
    /// <param name="setCard">Fills a cell with its card, or with none.</param>
    /// <param name="sortType">What comes first.</param>
    /// <param name="isOrderby">Whether the smallest does.</param>
    /// <param name="onDone">Called whenever the cards stand in a new order.</param>
    /// <param name="comesLast">Which cards stand behind all others, however the list is sorted.</param>
    public void InitializeCardList(IEnumerable<UserCardBaseStruct> userCardList, Action<IdolMenuCardData, UserCardBaseStruct?> setCard,
        IdolMenuSortView.SortType sortType, bool isOrderby, Action? onDone = null, Func<UserCardBaseStruct, bool>? comesLast = null)
    {
        (this.setCard, this.sortType, this.isOrderby, this.onDone, this.comesLast) = (setCard, sortType, isOrderby, onDone, comesLast);
        UserCardList = firstUserCardList = [.. userCardList];
        if (detachCard is not null) setCard(detachCard, null);
        CreateCardList();
        filterSort.OnSetSortTypeText(sortType);
        filterSort.OnSetSwichOrderImage(isOrderby);
        filterSort.OnSetFilter(nowFilter.Count > 0);
    }

    /// <summary>Shows cards that were loaded anew, filtered and sorted as before.</summary>
    public void OnUpdateCardList(IEnumerable<UserCardBaseStruct> userCardList)
    {
        firstUserCardList = [.. userCardList];
        OnFilterDone(nowFilter);
    }

    /// <summary>Shows a list as it was left. Cards that have come meanwhile are not in it.</summary>
    public void OnReSetCardList(bool isWaitCardList, FilterSortData filterSortData, Action<IdolMenuCardData, UserCardBaseStruct?> setCard)
    {
        FilterSort = filterSortData;
        (nowFilter, sortType, isOrderby, this.setCard) = (filterSortData.Filters, filterSortData.SortType, filterSortData.IsOrderby, setCard);
        filterSort.OnSetSortTypeText(sortType);
        filterSort.OnSetSwichOrderImage(isOrderby);
        if (isWaitCardList)
            APIHelper.SendOrFindCache("card/collectWaiting", new WaitingCardList(), list => ResetCardList(filterSortData.OriginCardList, list.ListData));
        else APIHelper.SendOrFindCache("card/collect", new UserCardList(), list => ResetCardList(filterSortData.OriginCardList, list.ListData));
    }

    /// <summary>Forgets what was chosen; what is shown stays until the list is filled.</summary>
    public void InitializeDisplaySotrFilter()
    {
        (nowFilter, sortType, isOrderby) = ([], IdolMenuSortView.SortType.UserCardId, true);
        filterSort.OnInitialize(sortType);
    }

    public void AllOffSelectImage()
    {
        detachCard?.SetSelectImage(false);
        foreach (var cell in cardDataList.Values) cell.SetSelectImage(false);
    }

    /// <summary>Marks one card in place of any other. It stays marked when the list is sorted or filtered.</summary>
    public void Select(IdolMenuCardData cell)
    {
        AllOffSelectImage();
        cell.SetSelectImage(true);
        selectedId = cell.CardData?.UserCardId;
    }

    public void Update() => CreateCells(CellsPerFrame);

    public void OnFilter() => ViewService.Instance.AddView(new IdolMenuFilterView.Context { NowFilter = nowFilter, OnDone = OnFilterDone });

    public void OnOpenSortView() => ViewService.Instance.AddView(new IdolMenuSortView.Context { NowSortType = sortType, OnDone = OnSortDone });

    public void OnSwitchSortOrder()
    {
        isOrderby = !isOrderby;
        filterSort.OnSetSwichOrderImage(isOrderby);
        ReplaceCardList();
    }

    public void OnFilterDone(Dictionary<string, IdolMenuFilterView.FilterType> decideFilter)
    {
        nowFilter = decideFilter;
        filterSort.OnSetFilter(decideFilter.Count > 0);
        UserCardList = Filter(firstUserCardList, decideFilter);
        CreateCardList();
    }

    public void OnSortDone(IdolMenuSortView.SortType sortType)
    {
        this.sortType = sortType;
        filterSort.OnSetSortTypeText(sortType);
        ReplaceCardList();
    }

    /// <summary>Alternatives within a kind; of every kind that is there, a card must match one.</summary>
    internal static List<UserCardBaseStruct> Filter(List<UserCardBaseStruct> cards, Dictionary<string, IdolMenuFilterView.FilterType> filters)
    {
        var kinds = filters.GroupBy(static filter => filter.Value, static filter => ToText(ToKey(filter.Key)))
            .Select(static kind => (Field: fields[kind.Key.ToString()], Texts: kind.ToHashSet())).ToList();
        return cards.FindAll(card => kinds.TrueForAll(kind => kind.Texts.Contains($"{kind.Field.GetValue(card)}")));
    }

    /// <summary>Cards with equal values stand by their kind, always upwards; with equal totals they stay as they were.</summary>
    internal static List<UserCardBaseStruct> Sort(List<UserCardBaseStruct> cards, IdolMenuSortView.SortType sortType, bool isOrderby,
        params IdolMenuSortView.NextSortType[] then)
    {
        if (sortType == IdolMenuSortView.SortType.Total)
            return [.. isOrderby ? cards.OrderBy(CardHelper.TotalOf) : cards.OrderByDescending(CardHelper.TotalOf)];
        var sorted = isOrderby ? cards.OrderBy(Key(sortType.ToString())) : cards.OrderByDescending(Key(sortType.ToString()));
        return [.. then.Aggregate(sorted, static (cards, next) => cards.ThenBy(Key(next.ToString())))];
    }

    private static Func<UserCardBaseStruct, (long, string)> Key(string name) => card => ToKey($"{fields[name].GetValue(card)}");

    /// <summary>Ids are texts, but count as numbers.</summary>
    private static (long Number, string Text) ToKey(string text) =>
        long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? (number, "") : (0, text);

    private static string ToText((long Number, string Text) key) => key.Text.Length > 0 ? key.Text : $"{key.Number}";

    private void ResetCardList(List<UserCardBaseStruct> originCardList, IEnumerable<UserCardBaseStruct> userCardList)
    {
        var ids = originCardList.Select(static card => card.UserCardId).ToHashSet();
        OnUpdateCardList(userCardList.Where(card => ids.Contains(card.UserCardId)));
    }

    private void CreateCardList()
    {
        cardDataList.Clear();
        var list = cardListPosition.Object;
        for (var i = list.Children.Count - 1; i >= 0; i--)
            if (list.Children[i] != detachCard?.Object) list.Children[i].Destroy();
        Arrange();
        due = new(UserCardList);
        CreateCells(CellsAtOnce);
        onDone?.Invoke();
    }

    private void ReplaceCardList()
    {
        CreateCells(due.Count);
        Arrange();
        foreach (var card in UserCardList)
        {
            cardDataList[card].Object.SiblingIndex = int.MaxValue;
            Refresh(cardDataList[card]);
        }
        onDone?.Invoke();
    }

    private void Arrange()
    {
        UserCardList = Sort(UserCardList, sortType, isOrderby, secondSortType);
        if (comesLast is not null) UserCardList = [.. UserCardList.OrderBy(comesLast)];
        (FilterSort.Filters, FilterSort.SortType, FilterSort.IsOrderby, FilterSort.OriginCardList) = (nowFilter, sortType, isOrderby, firstUserCardList);
        SpaceRows();
        if (empty is null) return;
        empty.Active = UserCardList.Count == 0;
        empty.GetBelow<StandardText>()?.SetTextId(firstUserCardList.Count == 0 ? "IdolMenuCardList039" : "IdolMenuCardList032");
    }

    private void SpaceRows()
    {
        if (cardListPosition.Object.Get<GridGroup>() is not { } grid) return;
        var room = roomForValues ??= grid.Spacing.Y;
        grid.Spacing = grid.Spacing with { Y = IdolMenuCardData.HasValue(sortType) ? room : closeRows ?? room };
    }

    /// <summary>In the order in which they stand, so that the pictures that are seen are asked for first.</summary>
    private void CreateCells(int count)
    {
        for (; count > 0 && due.TryDequeue(out var card); count--)
        {
            var cell = cardDataList[card] = cardPrefab.Create<IdolMenuCardData>(cardListPosition.Object);
            setCard?.Invoke(cell, card);
            Refresh(cell);
        }
    }

    private void Refresh(IdolMenuCardData cell)
    {
        cell.SetCardValue(sortType);
        cell.SetSelectImage(cell.CardData?.UserCardId == selectedId);
    }

    /// <summary>What a list is like. Screens hand it on to each other, so that the player comes back to where he was.</summary>
    public sealed class FilterSortData
    {
        /// <summary>The cards through which the next screen pages.</summary>
        public List<UserCardBaseStruct> FilterSortCardList = [];
        public List<UserCardBaseStruct> OriginCardList = [];
        public Dictionary<string, IdolMenuFilterView.FilterType> Filters = [];
        public IdolMenuSortView.SortType SortType = IdolMenuSortView.SortType.UserCardId;
        public bool IsOrderby = true;

        /// <summary>1 at the top, 0 at the bottom.</summary>
        public float ListPosition = 1;

        public FilterSortData() { }

        public FilterSortData(FilterSortData other) => (FilterSortCardList, OriginCardList, Filters, SortType, IsOrderby, ListPosition) =
            (other.FilterSortCardList, other.OriginCardList, other.Filters, other.SortType, other.IsOrderby, other.ListPosition);
    }
}
