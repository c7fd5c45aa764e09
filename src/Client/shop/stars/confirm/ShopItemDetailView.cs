/*
 * Copies a finished text from the context into the pop-up's body once, while the view loads;
 * ShopLimitedListItem builds that text from the offer's description.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the description of a limited offer.</summary>
public sealed class ShopItemDetailView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText body = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // Without a context, the body becomes empty.
        body.Text = viewLoadEvent.GetContext<Context>()?.BodyText ?? "";
        yield break;
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The text to show, not a text id.</summary>
        public string BodyText = "";

        public override IEnumerator FillSample()
        {
            // Keeps a text that was set beforehand.
            if (BodyText.Length == 0) BodyText = "60 stars, 3 backstage cakes and 2 glow sticks, for songs that deserve one more try.";
            yield break;
        }
    }
}
