namespace Tivane;

/// <summary>What the player has of what a lottery takes.</summary>
public sealed class GachaSelectContentParameter : Component
{
    [FromScene] private GachaContent freePosseisonArea = null!, payPossesionArea = null!;

    /// <summary>Whoever has more sees this number and a plus.</summary>
    [FromScene] private int limitQuantity = ConstList.STONE_MAX_QUANTITY;

    /// <param name="useType">What the lottery takes.</param>
    /// <param name="freeQuantity">Free stars, tickets or points.</param>
    /// <param name="payQuantity">Paid stars.</param>
    /// <param name="itemId">The ticket, where it takes one.</param>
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

        /// <summary>Says of stars which kind they are.</summary>
        public SceneObject? textObject;
        public SceneObject? areaObject;

        internal void Show(GachaUseType useType, string quantity, string itemId)
        {
            iconImage!.ShowCost(useType, itemId);
            quantityText!.SetTextParams(quantity);
        }
    }
}
