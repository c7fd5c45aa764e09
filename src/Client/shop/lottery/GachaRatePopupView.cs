/*
 * Lists a gacha's card rates from the probabilities passed in the Context. When the view is added,
 * it creates a GachaEmissionCards group for each non-empty entry, and each group starts loading
 * its own rows. The title and the table of rarities are filled only once all groups report that
 * their rows are ready.
 */
using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Pop-up with the probability of each card of a gacha.</summary>
public sealed class GachaRatePopupView : FramedPopupView, IViewDidAddHandler
{
    private readonly List<GachaEmissionCards> emissionCardObjectList = [];

    [FromScene] private StandardText gachaTitleText = null!;
    [FromScene] private Template emissionCardsObject = null!;
    [FromScene] private SceneObject emissionCardsGroup = null!;
    [FromScene] private GachaRateByRarities rateByRarities = null!;
    private Context context = new();

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        CreateEmissionCardObject();
        // Without probabilities the list stays empty, for which TrueForAll returns true, so the
        // wait ends at once.
        yield return Wait.Until(() => emissionCardObjectList.TrueForAll(static cards => cards.IsInitialized));
        gachaTitleText.SetTextId(context.GachaTitle);
        rateByRarities.SetRateByRarities(context.ProbabilityStruct?.RarityProbabilityList ?? new());
    }

    /// <summary>Creates the groups of cards: first the featured cards, then all others, both with the highest rarity first.</summary>
    private void CreateEmissionCardObject()
    {
        if (context.ProbabilityStruct is not { } probability) return;
        // Entries without cards must be skipped, because SetEmissionCards accesses the last row it
        // created and would throw. The ids are sorted as numbers, since as text "9" would come
        // before "10" in descending order.
        foreach (var (list, isPickup) in (IEnumerable<(GachaRarityCardList, bool)>)[(probability.PickUpList, true), (probability.ProbabilityList, false)])
            foreach (var cards in list.ListData.Where(static cards => cards.CardList.Count > 0)
                .OrderByDescending(static cards => int.Parse(cards.RarityId, CultureInfo.InvariantCulture)))
            {
                var group = emissionCardsObject.Create<GachaEmissionCards>(emissionCardsGroup);
                // Rarity ids 9 and 10 both give 5 stars, so two groups can have the same heading.
                group.SetEmissionCards(cards.CardList, GachaHelper.GetRarity(cards.RarityId), isPickup);
                emissionCardObjectList.Add(group);
            }
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>A text id.</summary>
        public string GachaTitle = "";
        public GachaProbabilityStruct? ProbabilityStruct;

        public override IEnumerator FillSample() => APIService.Instance.SendAsync("gacha/lineup", new GachaTopStruct(), top =>
        {
            var gacha = top.GachaList.ListData.Find(static gacha => gacha.Category == GachaCategory.LimitedRare) ?? new();
            (GachaTitle, ProbabilityStruct) = (gacha.Name, gacha.Probability);
        });
    }
}
