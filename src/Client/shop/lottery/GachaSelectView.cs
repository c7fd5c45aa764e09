using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The lotteries, a tab for each.</summary>
public sealed class GachaSelectView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private TabImageToggleGroup tabGroup = null!;

    /// <summary>A page for each tab that there can be.</summary>
    [FromScene] private GachaSelectContent[] gachaContents = [];

    /// <summary>Stands in when there are no lotteries.</summary>
    [FromScene] private SceneObject empty = null!;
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
        public int Index;

        /// <summary>The one to show first.</summary>
        public string GachaId = "";

        internal GachaTopStruct Top { get; private set; } = new();

        /// <summary>As far as they are known from before.</summary>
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

        /// <summary>The pages ask how many cards and tickets there are.</summary>
        protected override IEnumerator Ask() => APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList()),
            APIHelper.SendOrFindCacheAsync("item/collect", new UserItemList()),
            APIService.Instance.SendAsync("gacha/lineup", new GachaTopStruct(), top => Top = top));
    }
}
