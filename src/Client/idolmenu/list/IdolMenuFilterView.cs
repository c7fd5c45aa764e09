using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Pop-up in which the player chooses the filters of a card list. A card must match at least one value of every filter type that has values.
/// </summary>
public sealed class IdolMenuFilterView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>An id that no idol has, so it gets no filter. This matters only if the scene has ten or more filter buttons for idols.</summary>
    private const int UnusedCharacterId = 10;

    [FromScene] private IdolMenuFilterButton[] rarityIdButtons = [], attributeButtons = [], skillTypeButtons = [], characterIdButtons = [];
    private Context context = new();
    private Dictionary<string, FilterType> decideFilter = [];

    /// <summary>
    /// Kind of filter. Each member has the name of the field of <see cref="UserCardBaseStruct"/> that is compared, because the field is found by this
    /// name.
    /// </summary>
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
        _ => [.. Enumerable.Range(1, characterIdButtons.Length).Where(static id => id != UnusedCharacterId).Select(static id => $"{id:D2}")],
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

    /// <summary>Turns a filter on or off. Called when the player taps its button.</summary>
    private void OnDecideSort(string searchValue, FilterType filterType)
    {
        if (!decideFilter.Remove(searchValue)) decideFilter.Add(searchValue, filterType);
    }

    public sealed class Context : TivaneViewContext
    {
        public Dictionary<string, FilterType> NowFilter = [];

        /// <summary>Called with the chosen filters whenever the pop-up closes. There is no button to cancel.</summary>
        public Action<Dictionary<string, FilterType>>? OnDone;
    }
}
