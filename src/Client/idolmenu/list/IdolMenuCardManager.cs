using System.Globalization;
using System.Reflection;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// List of cards that can be filtered and sorted. Every screen that lists the player's cards uses this component and fills the cells by a callback.
/// </summary>
public sealed class IdolMenuCardManager : Component, IUpdate
{
    /// <summary>
    /// Number of card cells that the list creates immediately, and in each further frame. Creating hundreds of cells in one frame would make the game
    /// stutter.
    /// </summary>
    private const int CellsAtOnce = 7, CellsPerFrame = 14;

    /// <summary>The fields of a card by name. Sort criteria and filter types are named after them.</summary>
    private static readonly Dictionary<string, FieldInfo> fields = typeof(UserCardBaseStruct).GetFields().ToDictionary(static field => field.Name);

    private readonly IdolMenuSortView.NextSortType[] secondSortType = [IdolMenuSortView.NextSortType.CardId];
    private readonly Dictionary<UserCardBaseStruct, IdolMenuCardData> cardDataList = [];

    /// <summary>Template of a cell. Contains an <see cref="IdolMenuCardData"/>.</summary>
    [FromScene] private Template cardPrefab = null!;
    [FromScene] private Transform cardListPosition = null!;

    /// <summary>
    /// First cell of the list, which stands for "no card": selecting it empties the deck slot that is being edited. Null in all lists that don't edit
    /// a deck slot.
    /// </summary>
    [FromScene] private IdolMenuCardData? detachCard;

    /// <summary>The bar above the list. Not to be confused with <see cref="FilterSort"/>, the list's state.</summary>
    [FromScene] private IdolMenuFilterSort filterSort = null!;

    /// <summary>
    /// Spacing between the rows, in units, while no values are shown below the cards. Null keeps the spacing that leaves space for values.
    /// </summary>
    [FromScene] private float? closeRows;

    /// <summary>Text that is shown if the list contains no cards, or none that passes the filters.</summary>
    [FromScene] private SceneObject? empty;

    /// <summary>All cards of the list, unfiltered.</summary>
    private List<UserCardBaseStruct> firstUserCardList = [];

    /// <summary>The active filters: each value, such as a rarity, with its type.</summary>
    private Dictionary<string, IdolMenuFilterView.FilterType> nowFilter = [];

    /// <summary>Whether the order is ascending.</summary>
    private bool isOrderby = true;
    private IdolMenuSortView.SortType sortType = IdolMenuSortView.SortType.UserCardId;
    private Action<IdolMenuCardData, UserCardBaseStruct?>? setCard;
    private Action? onDone;
    private Queue<UserCardBaseStruct> cardsWithoutCell = [];

    /// <summary>Spacing between the rows, in units, that leaves space for a value below each card. Taken from the scene file on first use.</summary>
    private float? rowSpacingWithValues;

    /// <summary>The list's current filters, order and scroll position. Screens store this to restore the list later.</summary>
    public FilterSortData FilterSort { get; set; } = new();

    /// <summary>The displayed cards: filtered, and in the displayed order.</summary>
    public List<UserCardBaseStruct> UserCardList { get; private set; } = [];

    /// <summary>
    /// The selected cards, in the order in which they were selected. Sorting and filtering don't change them, even if a filter hides their cells.
    /// </summary>
    public List<UserCardBaseStruct> Selected { get; } = [];

    /// <summary>Whether a cell has been created for each card. Before that, the list is shorter than it will be.</summary>
    public bool IsComplete => cardsWithoutCell.Count == 0;

    /// <param name="userCardList">All cards, unfiltered.</param>
    /// <param name="setCard">Fills a cell with its card. The card is null for <see cref="detachCard"/>.</param>
    /// <param name="isOrderby">Whether the order is ascending.</param>
    /// <param name="onDone">Called whenever the list has been filled, filtered or sorted anew.</param>
    public void InitializeCardList(IEnumerable<UserCardBaseStruct> userCardList, Action<IdolMenuCardData, UserCardBaseStruct?> setCard,
        IdolMenuSortView.SortType sortType, bool isOrderby, Action? onDone = null)
    {
        (this.setCard, this.sortType, this.isOrderby, this.onDone) = (setCard, sortType, isOrderby, onDone);
        UserCardList = firstUserCardList = [.. userCardList];
        if (detachCard is not null) setCard(detachCard, null);
        CreateCardList();
        filterSort.OnSetSortTypeText(sortType);
        filterSort.OnSetSwichOrderImage(isOrderby);
        filterSort.OnSetFilter(nowFilter.Count > 0);
    }

    /// <summary>Replaces the list's cards by newly loaded ones. Filters and order stay the same.</summary>
    public void OnUpdateCardList(IEnumerable<UserCardBaseStruct> userCardList)
    {
        firstUserCardList = [.. userCardList];
        OnFilterDone(nowFilter);
    }

    /// <summary>Restores a list from its saved state. It contains only cards that were in the list before, not those received since then.</summary>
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

    /// <summary>Resets filters and order to their defaults. The displayed cards change only when the list is filled again.</summary>
    public void InitializeDisplaySotrFilter()
    {
        (nowFilter, sortType, isOrderby) = ([], IdolMenuSortView.SortType.UserCardId, true);
        filterSort.OnInitialize(sortType);
    }

    /// <summary>Deselects all cards.</summary>
    public void AllOffSelectImage()
    {
        Selected.Clear();
        detachCard?.SetSelectImage(false);
        foreach (var cell in cardDataList.Values) cell.SetSelectImage(false);
    }

    /// <summary>Selects one card and deselects all others.</summary>
    public void Select(IdolMenuCardData cell)
    {
        AllOffSelectImage();
        SwitchSelection(cell);
    }

    /// <summary>Selects a card, or deselects it if it is selected. The other cards stay as they are.</summary>
    public void SwitchSelection(IdolMenuCardData cell)
    {
        cell.SetSelectImage(!cell.IsSelect);
        if (cell.CardData is { } card && !Selected.Remove(card)) Selected.Add(card);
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

    /// <summary>Returns the cards that match the filters. A card must match at least one value of every filter type that has values.</summary>
    internal static List<UserCardBaseStruct> Filter(List<UserCardBaseStruct> cards, Dictionary<string, IdolMenuFilterView.FilterType> filters)
    {
        // Filter values may have leading zeros, but the cards' fields have none.
        var kinds = filters.GroupBy(static filter => filter.Value, static filter => ToText(ToKey(filter.Key)))
            .Select(static kind => (Field: fields[kind.Key.ToString()], Texts: kind.ToHashSet())).ToList();
        return cards.FindAll(card => kinds.TrueForAll(kind => kind.Texts.Contains($"{kind.Field.GetValue(card)}")));
    }

    /// <summary>
    /// Sorts the cards. Equal cards are sorted by the secondary criteria, always ascending; if sorted by the total, they keep their previous order.
    /// </summary>
    internal static List<UserCardBaseStruct> Sort(List<UserCardBaseStruct> cards, IdolMenuSortView.SortType sortType, bool isOrderby,
        params IdolMenuSortView.NextSortType[] then)
    {
        if (sortType == IdolMenuSortView.SortType.Total)
            return [.. isOrderby ? cards.OrderBy(CardHelper.TotalOf) : cards.OrderByDescending(CardHelper.TotalOf)];
        var sorted = isOrderby ? cards.OrderBy(Key(sortType.ToString())) : cards.OrderByDescending(Key(sortType.ToString()));
        return [.. then.Aggregate(sorted, static (cards, next) => cards.ThenBy(Key(next.ToString())))];
    }

    private static Func<UserCardBaseStruct, (long, string)> Key(string name) => card => ToKey($"{fields[name].GetValue(card)}");

    /// <summary>
    /// Converts a field's value to a sort key. Ids are stored as text but must be compared as numbers, so that "10" comes after "9".
    /// </summary>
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
        cardsWithoutCell = new(UserCardList);
        CreateCells(CellsAtOnce);
        onDone?.Invoke();
    }

    private void ReplaceCardList()
    {
        // Creates all cells that are still missing, because the existing cells are reordered below.
        CreateCells(cardsWithoutCell.Count);
        Arrange();
        foreach (var card in UserCardList)
        {
            cardDataList[card].Object.SiblingIndex = int.MaxValue;
            Refresh(cardDataList[card]);
        }
        onDone?.Invoke();
    }

    /// <summary>Sorts the cards, and updates the saved state, the spacing of the rows and the text for an empty list.</summary>
    private void Arrange()
    {
        UserCardList = Sort(UserCardList, sortType, isOrderby, secondSortType);
        (FilterSort.Filters, FilterSort.SortType, FilterSort.IsOrderby, FilterSort.OriginCardList) = (nowFilter, sortType, isOrderby, firstUserCardList);
        SpaceRows();
        if (empty is null) return;
        empty.Active = UserCardList.Count == 0;
        empty.GetBelow<StandardText>()?.SetTextId(firstUserCardList.Count == 0 ? "IdolMenuCardList039" : "IdolMenuCardList032");
    }

    private void SpaceRows()
    {
        if (cardListPosition.Object.Get<GridGroup>() is not { } grid) return;
        var spacing = rowSpacingWithValues ??= grid.Spacing.Y;
        grid.Spacing = grid.Spacing with { Y = IdolMenuCardData.HasValue(sortType) ? spacing : closeRows ?? spacing };
    }

    /// <summary>Creates the next cells in the displayed order, so that the pictures of the visible cards are requested first.</summary>
    private void CreateCells(int count)
    {
        for (; count > 0 && cardsWithoutCell.TryDequeue(out var card); count--)
        {
            var cell = cardDataList[card] = cardPrefab.Create<IdolMenuCardData>(cardListPosition.Object);
            setCard?.Invoke(cell, card);
            Refresh(cell);
        }
    }

    private void Refresh(IdolMenuCardData cell)
    {
        cell.SetCardValue(sortType);
        cell.SetSelectImage(cell.CardData is { } card && Selected.Contains(card));
    }

    /// <summary>State of a card list. Screens pass it to each other, so that the list looks the same when the player returns to it.</summary>
    public sealed class FilterSortData
    {
        /// <summary>
        /// Cards through which the player pages on the screen with a card's details. Set only when the training board opens from there, to restore
        /// them afterwards.
        /// </summary>
        public List<UserCardBaseStruct> FilterSortCardList = [];

        /// <summary>All cards of the list, unfiltered.</summary>
        public List<UserCardBaseStruct> OriginCardList = [];
        public Dictionary<string, IdolMenuFilterView.FilterType> Filters = [];
        public IdolMenuSortView.SortType SortType = IdolMenuSortView.SortType.UserCardId;
        public bool IsOrderby = true;

        /// <summary>Scroll position: 1 at the top, 0 at the bottom.</summary>
        public float ListPosition = 1;

        public FilterSortData() { }

        public FilterSortData(FilterSortData other) => (FilterSortCardList, OriginCardList, Filters, SortType, IsOrderby, ListPosition) =
            (other.FilterSortCardList, other.OriginCardList, other.Filters, other.SortType, other.IsOrderby, other.ListPosition);
    }
}
