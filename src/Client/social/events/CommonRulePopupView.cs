/*
 * Pages through the pictures in the context's Rules. OnViewDidLoad takes the context and draws the
 * first page; the pager handlers then change pagerNum and call UpdateDisplay, which derives the
 * picture, the page number and the visible buttons from it. Rules must hold at least one picture,
 * because UpdateDisplay indexes it at once; EventBaseView checks this before it opens the popup.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows rules as pictures, one per page. The close button is only on the last page, so that the player sees all of them.</summary>
public sealed class CommonRulePopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private Image contentImage = null!;
    [FromScene] private StandardButton prevPager = null!, nextPager = null!, closeButton = null!;
    [FromScene] private SceneObject pageObj = null!;
    [FromScene] private StandardText nowPage = null!, maxPage = null!;
    private Context context = new();
    /// <summary>
    /// Counts from 1, so page n shows Rules[n - 1]. The pager handlers clamp it to 1 and
    /// Rules.Length.
    /// </summary>
    private int pagerNum = 1;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        Popup.TitleText.SetTextId(context.TitleTextId);
        UpdateDisplay();
        yield break;
    }

    public void UpdateDisplay()
    {
        (contentImage.Sprite, contentImage.Enabled) = (context.Rules[pagerNum - 1], true);
        // Entered only while the page display is hidden, so the total is written once and wouldn't
        // follow a later change to Rules.
        if (!pageObj.Active)
        {
            pageObj.Active = true;
            maxPage.SetTextParams(context.Rules.Length);
        }
        nowPage.SetTextParams(pagerNum);
        // With three pages, page 1 shows only the next button, page 2 both pagers, page 3 the
        // previous and close buttons. A single page shows only the close button.
        prevPager.Object.Active = pagerNum > 1;
        nextPager.Object.Active = pagerNum < context.Rules.Length;
        closeButton.Object.Active = pagerNum == context.Rules.Length;
    }

    public void OnClickPrevPager()
    {
        pagerNum = Math.Max(1, pagerNum - 1);
        UpdateDisplay();
    }

    public void OnClickNextPager()
    {
        pagerNum = Math.Min(pagerNum + 1, context.Rules.Length);
        UpdateDisplay();
    }

    public void OnClickCloseButton() => Close(context.OnClose);

    public sealed class Context : TivaneViewContext
    {
        public string TitleTextId = "";

        /// <summary>The pictures, one for each page.</summary>
        public Sprite[] Rules = [];
        public Action? OnClose;

        public override IEnumerator FillSample()
        {
            TitleTextId = "Event010";
            var eventId = "";
            yield return APIService.Instance.SendAsync("event/collectEventMusic", new EventMusicList(), songs => eventId = songs.EventId);
            // Waits for each picture before loading the next, so that appending keeps the page
            // order.
            foreach (var page in new[] { 1, 2, 3 })
                yield return AssetBundleService.Instance.LoadAssetAsync<Sprite>($"Tivane/Event/Events/{eventId}/rule_{page}.png",
                    rule => Rules = [.. Rules, rule!]);
        }
    }
}
