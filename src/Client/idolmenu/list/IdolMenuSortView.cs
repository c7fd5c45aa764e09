using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Chooses by what a list of cards is sorted.</summary>
public sealed class IdolMenuSortView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>In the order of the keys.</summary>
    [FromScene] private ItemToggle[] sortTypeImages = [];
    private Context context = new();
    private SortType decideSortType;

    /// <summary>Named after the fields of the cards' record, but for the sum of the three parameters.</summary>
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

    /// <summary>What decides between cards that are otherwise equal.</summary>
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

        /// <summary>Gets the choice, whenever the pop-up closes.</summary>
        public Action<SortType>? OnDone;
    }
}
