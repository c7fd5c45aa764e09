using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The row of a limited offer. The offer's picture contains its name, and a button opens its description.</summary>
public sealed class ShopLimitedListItem : ShopListItemBase
{
    [FromScene] private StandardText timeLimitText = null!;
    private string description = "";

    protected override void OnItemSet(ShopGoodsBaseStruct item)
    {
        description = item.Description;
        if (long.TryParse(item.EndAt, NumberStyles.None, CultureInfo.InvariantCulture, out var end)) ShowDate(timeLimitText, TimeHelper.ToDateTime(end));
    }

    protected override string PicturePathOf(ShopGoodsBaseStruct item) => PathHelper.LimitItemIconPath(item.Image);

    private void OnShowDetail() =>
        ViewService.Instance.AddView(new ShopItemDetailView.Context { BodyText = LanguageService.Instance.Text("Shop027", description) });
}
