using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows what the player has bought with medals.</summary>
public sealed class ShopGoldExchangeCompleteView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private Image itemIcon = null!;
    [FromScene] private StandardText quantity = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        itemIcon.Load(new MedalShopGoodsStruct { ImageType = context.ImageType, Image = context.Image }.PicturePath);
        quantity.SetTextParams(int.TryParse(context.Quantity, out var number) ? number : context.Quantity);
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReceive);
        yield break;
    }

    public sealed class Context : TivaneViewContext
    {
        public ImageType ImageType;
        public string Image = "";
        public string Quantity = "";

        /// <summary>Fills in sample goods. Only called when a developer or a test opens this view by its name.</summary>
        public override IEnumerator FillSample()
        {
            if (Image.Length == 0) (ImageType, Image, Quantity) = (ImageType.Item, "10", "3");
            yield break;
        }
    }
}
