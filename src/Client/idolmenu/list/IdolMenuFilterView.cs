using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Chooses which cards a list shows. Values of one kind are alternatives, and a card must pass every kind of which something is chosen.</summary>
public sealed class IdolMenuFilterView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>No idol has this number.</summary>
    private const int NobodysId = 10;

    [FromScene] private IdolMenuFilterButton[] rarityIdButtons = [], attributeButtons = [], skillTypeButtons = [], characterIdButtons = [];
    private Context context = new();
    private Dictionary<string, FilterType> decideFilter = [];

    /// <summary>Named after the fields of the cards' record that are compared.</summary>
    public enum FilterType
    {
        RarityId = 1,
        Attribute = 2,
        SkillCategory = 3,
        CharacterId = 4,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        decideFilter = new(context.NowFilter);
        foreach (var filterType in EnumHelper.GetValues<FilterType>()) SetFilterButtons(filterType, GetFilterValue(filterType));
        yield break;
    }

    public List<string> GetFilterValue(FilterType filterType) => filterType switch
    {
        FilterType.RarityId => [.. EnumHelper.GetValues<RarityType>().Select(static rarity => $"{(int)rarity}")],
        FilterType.Attribute => [.. EnumHelper.GetValues<AttributeType>().Where(static attribute => attribute != AttributeType.None)
            .Select(static attribute => attribute.ToString())],
        FilterType.SkillCategory => [.. Enum.GetNames<SkillCategory>()],
        _ => [.. Enumerable.Range(1, characterIdButtons.Length).Where(static id => id != NobodysId).Select(static id => $"{id:D2}")],
    };

    public IdolMenuFilterButton[] GetButtons(FilterType filterType) => filterType switch
    {
        FilterType.RarityId => rarityIdButtons,
        FilterType.Attribute => attributeButtons,
        FilterType.SkillCategory => skillTypeButtons,
        _ => characterIdButtons,
    };

    protected override void OnClose() => Close(() => context.OnDone?.Invoke(decideFilter));

    private void SetFilterButtons(FilterType filterType, List<string> filterList)
    {
        var buttons = GetButtons(filterType);
        for (var i = 0; i < filterList.Count; i++) buttons[i].OnSetFilter(filterType, filterList[i], OnDecideSort, decideFilter.ContainsKey(filterList[i]));
    }

    private void OnDecideSort(string searchValue, FilterType filterType)
    {
        if (!decideFilter.Remove(searchValue)) decideFilter.Add(searchValue, filterType);
    }

    public sealed class Context : TivaneViewContext
    {
        public Dictionary<string, FilterType> NowFilter = [];

        /// <summary>Gets the choice, whenever the pop-up closes: there is nothing to confirm.</summary>
        public Action<Dictionary<string, FilterType>>? OnDone;
    }
}
