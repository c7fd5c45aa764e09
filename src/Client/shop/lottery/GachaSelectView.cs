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

    private List<GachaStruct> Lineup => [.. gachaTopStruct.GachaList.ListData.OrderBy(static gacha => gacha.DisplayOrder).Take(gachaContents.Length)];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        yield return context.WaitForAnswers();
        gachaTopStruct = context.Top;
        if (context.GachaId.Length > 0) context.Index = Math.Max(0, Lineup.FindIndex(gacha => gacha.GachaId == context.GachaId));
        tabGroup.SelectedIndex = Math.Clamp(context.Index, 0, Math.Max(0, Lineup.Count - 1));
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
            pages.Add(StartStep(page.SetContent(gacha)));
        }
        yield return LongLoad.Wait([.. pages]);
    }

    private void OnChangeTab(int index)
    {
        for (var i = 0; i < gachaContents.Length; i++) gachaContents[i].Object.Active = i == index && i < gachaContetList.Count;
    }

    private void OnClickBackButton() => ViewService.Instance.ChangeView(new HomeView.Context());

    public sealed class Context : TivaneViewContext
    {
        public int Index;

        /// <summary>The one to show first.</summary>
        public string GachaId = "";

        internal GachaTopStruct Top { get; private set; } = new();

        /// <summary>As far as they are known from before.</summary>
        public override IEnumerable<string> PicturesAhead =>
            UserService.Instance.StructCache.Get<GachaTopStruct>()?.GachaList.ListData.SelectMany(GachaSelectContent.PicturesOf) ?? [];

        /// <summary>The pages ask how many cards and tickets there are.</summary>
        protected override IEnumerator Ask() => APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList()),
            APIHelper.SendOrFindCacheAsync("item/collect", new UserItemList()),
            APIService.Instance.SendAsync("gacha/lineup", new GachaTopStruct(), top => Top = top));
    }
}
