using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The gacha selection: a tab and a page for each open gacha.</summary>
public sealed class GachaSelectView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private TabImageToggleGroup tabGroup = null!;

    /// <summary>The pages, in the order of the tabs. Gachas beyond their number aren't shown.</summary>
    [FromScene] private GachaSelectContent[] gachaContents = [];

    /// <summary>Shown if there are no gachas.</summary>
    [FromScene] private SceneObject empty = null!;

    /// <summary>The pages of <see cref="gachaContents"/> that show a gacha. The rest are hidden.</summary>
    private readonly List<GachaSelectContent> gachaContetList = [];
    private GachaTopStruct gachaTopStruct = new();

    private List<GachaStruct> Lineup => [.. gachaTopStruct.InOrder().Take(gachaContents.Length)];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        yield return context.WaitForAnswers();
        gachaTopStruct = context.Top;
        tabGroup.SelectedIndex = Math.Clamp(context.IndexIn(Lineup), 0, Math.Max(0, Lineup.Count - 1));
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        tabGroup.OnTabChange.Add(OnChangeTab);
        yield return SetGachaContents();
        OnChangeTab(tabGroup.SelectedIndex);
        empty.Active = gachaContetList.Count == 0;
    }

    private IEnumerator SetGachaContents()
    {
        var pages = new List<Step>();
        foreach (var gacha in Lineup)
        {
            var page = gachaContents[gachaContetList.Count];
            tabGroup.SetTabVisibility(gachaContetList.Count, true);
            gachaContetList.Add(page);
            page.Object.Active = true;
            pages.Add(StartStep(page.SetContent(gacha, isOpen: gachaContetList.Count - 1 == tabGroup.SelectedIndex)));
        }
        yield return LongLoad.Wait([.. pages]);
    }

    private void OnChangeTab(int index)
    {
        for (var i = 0; i < gachaContents.Length; i++) gachaContents[i].Object.Active = i == index && i < gachaContetList.Count;
        if (index < gachaContetList.Count) gachaContetList[index].ShowKeyVisual();
    }

    private void OnClickBackButton() => ViewService.Instance.ChangeView(new HomeView.Context());

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Index of the tab that is open at first.</summary>
        public int Index;

        /// <summary>Id of the gacha to show first. If "", <see cref="Index"/> is used.</summary>
        public string GachaId = "";

        internal GachaTopStruct Top { get; private set; } = new();

        /// <summary>
        /// Pictures to load before the screen opens. They belong to the gachas in the cached list, which first arrives with the login. Without a
        /// cached list, there are none.
        /// </summary>
        public override IEnumerable<string> PicturesAhead
        {
            get
            {
                var known = UserService.Instance.StructCache.Get<GachaTopStruct>()?.InOrder() ?? [];
                var open = IndexIn(known);
                return known.SelectMany((gacha, index) => GachaSelectContent.PicturesOf(gacha, isOpen: index == open));
            }
        }

        internal int IndexIn(List<GachaStruct> lineup) => GachaId.Length > 0 ? Math.Max(0, lineup.FindIndex(gacha => gacha.GachaId == GachaId)) : Index;

        /// <summary>
        /// Requests the list of gachas, and the player's cards and items, because the pages check the card limit and show the number of tickets.
        /// </summary>
        protected override IEnumerator RequestData() => APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList()),
            APIHelper.SendOrFindCacheAsync("item/collect", new UserItemList()),
            APIService.Instance.SendAsync("gacha/lineup", new GachaTopStruct(), top => Top = top));
    }
}
