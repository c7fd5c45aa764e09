namespace Tivane;

/// <summary>
/// Bar above a card list that shows whether a filter is active, the sort criterion and the sort direction. <see cref="IdolMenuCardManager"/> sets
/// them.
/// </summary>
public sealed class IdolMenuFilterSort : Component
{
    public const string On = "isOn", Off = "isOff";

    private static readonly Dictionary<IdolMenuSortView.SortType, string> idolMenuSortTypes = new()
    {
        [IdolMenuSortView.SortType.RarityId] = "IdolMenuCardList007",
        [IdolMenuSortView.SortType.UserCardId] = "IdolMenuCardList008",
        [IdolMenuSortView.SortType.Attribute] = "IdolMenuCardList009",
        [IdolMenuSortView.SortType.Level] = "IdolMenuCardList010",
        [IdolMenuSortView.SortType.SkillLevel] = "IdolMenuCardList015",
        [IdolMenuSortView.SortType.CharacterId] = "IdolMenuCardList016",
        [IdolMenuSortView.SortType.Total] = "IdolMenuCardList011",
        [IdolMenuSortView.SortType.Rock] = "IdolMenuCardList012",
        [IdolMenuSortView.SortType.Pops] = "IdolMenuCardList013",
        [IdolMenuSortView.SortType.Ballade] = "IdolMenuCardList014",
    };

    [FromScene] private StandardText filterText = null!, sortTypeText = null!, sortOrderText = null!;
    [FromScene] private ImageSelector filterButtonImage = null!;
    [FromScene] private ImageSelector? filterButtonFrameImage;

    /// <summary>Arrow that shows the sort direction. It points down for descending order, and is flipped for ascending order.</summary>
    [FromScene] private Transform sortButtonImage = null!;

    /// <summary>Angle of the flipped arrow, in degrees.</summary>
    [FromScene] private int maxRotate = 180;

    public void OnInitialize(IdolMenuSortView.SortType sortType)
    {
        OnSetSortTypeText(sortType);
        OnSetFilter(isFilterOn: false);
        OnSetSwichOrderImage(isOrderby: true);
    }

    public void OnSetSortTypeText(IdolMenuSortView.SortType sortType) => sortTypeText.SetTextId(idolMenuSortTypes[sortType]);

    public void OnSetSortOrderText(bool isOrderby) => sortOrderText.SetTextId(isOrderby ? "IdolMenuCardList005" : "IdolMenuCardList006");

    public void OnSetFilter(bool isFilterOn)
    {
        filterButtonImage.SelectedKey = isFilterOn ? On : Off;
        if (filterButtonFrameImage is not null) filterButtonFrameImage.SelectedKey = isFilterOn ? On : Off;
        filterText.SetTextId(isFilterOn ? "IdolMenuCardList019" : "IdolMenuCardList004");
        filterText.ShowChosen(isFilterOn);
    }

    public void OnSetSwichOrderImage(bool isOrderby)
    {
        sortButtonImage.Angles = sortButtonImage.Angles with { X = isOrderby ? maxRotate : 0 };
        OnSetSortOrderText(isOrderby);
    }
}
