using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Pop-up in which the player chooses the criterion by which a card list is sorted.</summary>
public sealed class IdolMenuSortView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>Buttons for the criteria, in the order of the members of <see cref="SortType"/>.</summary>
    [FromScene] private ItemToggle[] sortTypeImages = [];
    private Context context = new();
    private SortType decideSortType;

    /// <summary>
    /// Sort criterion. Each member except Total has the name of the field of <see cref="UserCardBaseStruct"/> that is compared, because the field is
    /// found by this name. Total is the sum of Rock, Pops and Ballade.
    /// </summary>
    public enum SortType
    {
        RarityId = 1,
        UserCardId = 2,
        Attribute = 3,
        Level = 4,
        SkillLevel = 5,
        CharacterId = 6,
        Total = 7,
        Rock = 8,
        Pops = 9,
        Ballade = 10,
    }

    /// <summary>
    /// Secondary sort criterion, for cards that are equal in the first one. Named after fields of <see cref="UserCardBaseStruct"/>, like <see
    /// cref="SortType"/>.
    /// </summary>
    public enum NextSortType
    {
        CardId = 0,
        StageCardId = 1,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        SetSortTyep();
        OnDecide(context.NowSortType);
        yield break;
    }

    public void OnDecide(SortType sortType)
    {
        decideSortType = sortType;
        ChangeSorType(sortType);
    }

    protected override void OnClose() => Close(() => context.OnDone?.Invoke(decideSortType));

    private void SetSortTyep()
    {
        foreach (var (item, sortType) in sortTypeImages.Zip(EnumHelper.GetValues<SortType>()))
        {
            item.SortType = sortType;
            item.Button!.OnClick.Add(() => OnDecide(sortType));
        }
    }

    private void ChangeSorType(SortType sortType)
    {
        foreach (var item in sortTypeImages)
        {
            item.ImageToggle!.IsOn = item.SortType == sortType;
            item.ItemText!.ShowChosen(item.SortType == sortType);
        }
    }

    public sealed class ItemToggle
    {
        public ImageToggle? ImageToggle;
        public StandardButton? Button;
        public StandardText? ItemText;

        internal SortType SortType { get; set; }
    }

    public sealed class Context : TivaneViewContext
    {
        public SortType NowSortType = SortType.UserCardId;

        /// <summary>Called with the chosen criterion whenever the pop-up closes. There is no button to cancel.</summary>
        public Action<SortType>? OnDone;
    }
}
