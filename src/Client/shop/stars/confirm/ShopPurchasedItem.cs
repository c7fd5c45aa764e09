namespace Tivane;

/// <summary>Shows one result of a purchase: a kind of item, or stamina, with the quantity before and after.</summary>
public sealed class ShopPurchasedItem : Component
{
    [FromScene] private ShopCountItem shopCountItem = null!;
    [FromScene] private StandardText itemName = null!, differenceQuantity = null!, afterQuantity = null!, holdStamina = null!, calcuStamina = null!;
    [FromScene] private SceneObject staminaGroup = null!, itemGroup = null!;

    public void OnSetItem(ShopGoodsBuyResultStruct item)
    {
        itemGroup.Active = !(staminaGroup.Active = item.Type == PresentType.Stamina);
        itemName.SetTextId(item.Name);
        shopCountItem.SetItem(item);
        holdStamina.SetTextParams(item.BeforeQuantity);
        calcuStamina.SetTextParams(item.AfterQuantity);
        differenceQuantity.SetTextParams(item.AfterQuantity - item.BeforeQuantity);
        afterQuantity.SetTextParams(item.AfterQuantity);
    }
}
