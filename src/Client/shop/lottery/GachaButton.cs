namespace Tivane;

/// <summary>Button for one of a gacha's draw options, such as ten cards at once, with the price.</summary>
public sealed class GachaButton : Component
{
    [FromScene] private StandardText gachaCountText = null!, quantityText = null!;
    [FromScene] private ImageSelector iconImage = null!;

    /// <summary>Area with the icon and number of the price.</summary>
    [FromScene] private Transform priceArea = null!;

    /// <summary>Width of <see cref="priceArea"/> when the price is in bought stars, because its text then also says "bought stars".</summary>
    [FromScene] private float namedPriceWidth = 224;

    /// <summary>Picture of the button. Options that draw several cards have a more striking one.</summary>
    [FromScene] private ImageSelector face = null!;

    /// <summary>Balloon above the button with a promise, such as a guaranteed rare card.</summary>
    [FromScene] private SceneObject balloonObject = null!;
    [FromScene] private StandardText balloonText = null!;
    [FromScene] private BalloonTextId[] balloonTextIds = [];
    private GachaPlayCountStruct playCountStruct = new();
    private Action<GachaPlayCountStruct>? onClick;

    /// <param name="playCountStruct">The draw option: number of cards, price and promise.</param>
    /// <param name="useType">Currency of the price.</param>
    /// <param name="onClick">Called with the draw option when the player taps the button.</param>
    /// <param name="itemId">Id of the ticket if the price is in tickets, otherwise "".</param>
    public void SetGachaButton(GachaPlayCountStruct playCountStruct, GachaUseType useType, Action<GachaPlayCountStruct> onClick, string itemId = "")
    {
        (this.playCountStruct, this.onClick) = (playCountStruct, onClick);
        face.SelectedKey = playCountStruct.PlayCount > 1 ? "Many" : "One";
        gachaCountText.SetTextParams(playCountStruct.PlayCount);
        quantityText.SetTextParams(playCountStruct.Quantity);
        if (useType == GachaUseType.ChargedStone)
        {
            quantityText.SetTextId("Gacha046", playCountStruct.Quantity);
            priceArea.Size = priceArea.Size with { X = namedPriceWidth };
        }
        iconImage.ShowCost(useType, itemId);
        balloonObject.Active = playCountStruct.BalloonType != GachaBalloonType.None;
        balloonText.SetTextParams(Array.Find(balloonTextIds, row => row.BalloonType == playCountStruct.BalloonType) is { } row
            ? LanguageService.Instance.Text(row.TextId) : "");
    }

    private void OnClick() => onClick?.Invoke(playCountStruct);

    public sealed class BalloonTextId
    {
        public GachaBalloonType BalloonType;
        public string TextId = "";
    }
}
