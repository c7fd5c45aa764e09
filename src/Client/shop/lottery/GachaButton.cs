namespace Tivane;

/// <summary>Draws so many cards at once.</summary>
public sealed class GachaButton : Component
{
    [FromScene] private StandardText gachaCountText = null!, quantityText = null!;
    [FromScene] private ImageSelector iconImage = null!;

    /// <summary>What it costs, on a plate of its own.</summary>
    [FromScene] private Transform priceArea = null!;

    /// <summary>Of the plate where numbers alone would not tell which stars count.</summary>
    [FromScene] private float namedPriceWidth = 224;

    /// <summary>The button itself, which stands out where it draws several.</summary>
    [FromScene] private ImageSelector face = null!;

    /// <summary>Above the button: what is promised.</summary>
    [FromScene] private SceneObject balloonObject = null!;
    [FromScene] private StandardText balloonText = null!;
    [FromScene] private BalloonTextId[] balloonTextIds = [];
    private GachaPlayCountStruct playCountStruct = new();
    private Action<GachaPlayCountStruct>? onClick;

    /// <param name="playCountStruct">What it offers.</param>
    /// <param name="useType">What that costs.</param>
    /// <param name="onClick">Gets the offer.</param>
    /// <param name="itemId">The ticket, where it takes one.</param>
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
