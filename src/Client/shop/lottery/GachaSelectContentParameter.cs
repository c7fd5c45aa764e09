namespace Tivane;

/// <summary>Shows what the player has of a gacha's currency.</summary>
public sealed class GachaSelectContentParameter : Component
{
    [FromScene] private GachaContent freePosseisonArea = null!, payPossesionArea = null!;

    /// <summary>The largest number shown. For larger amounts, this number is followed by a plus.</summary>
    [FromScene] private int limitQuantity = ConstList.STONE_MAX_QUANTITY;

    /// <param name="useType">The gacha's currency.</param>
    /// <param name="freeQuantity">Free stars, tickets or friend points that the player has.</param>
    /// <param name="payQuantity">Bought stars that the player has.</param>
    /// <param name="itemId">Id of the ticket if the gacha takes tickets, otherwise "".</param>
    public void SetPosessionArea(GachaUseType useType, int freeQuantity, int payQuantity, string itemId = "")
    {
        freePosseisonArea.Show(useType, LanguageHelper.GetMaxQuantityString(freeQuantity, limitQuantity), itemId);
        payPossesionArea.Show(useType, LanguageHelper.GetMaxQuantityString(payQuantity, limitQuantity), itemId);
        freePosseisonArea.areaObject!.Active = useType != GachaUseType.ChargedStone;
        payPossesionArea.areaObject!.Active = useType is GachaUseType.Stone or GachaUseType.ChargedStone;
        freePosseisonArea.textObject!.Active = payPossesionArea.textObject!.Active = useType is GachaUseType.Stone or GachaUseType.ChargedStone;
    }

    public sealed class GachaContent
    {
        public ImageSelector? iconImage;
        public StandardText? quantityText;

        /// <summary>Label that says whether the stars are free or bought. Hidden for other currencies.</summary>
        public SceneObject? textObject;
        public SceneObject? areaObject;

        internal void Show(GachaUseType useType, string quantity, string itemId)
        {
            iconImage!.ShowCost(useType, itemId);
            quantityText!.SetTextParams(quantity);
        }
    }
}
