namespace Tivane;

/// <summary>One of a gacha's draw options: how many cards are drawn at once, and for which price.</summary>
public sealed class GachaPlayCountStruct : BaseStruct
{
    public int PlayCount;

    /// <summary>Identifies this draw option in the request for a draw.</summary>
    public int No;

    /// <summary>The price, in the gacha's currency.</summary>
    public int Quantity;
    public GachaBalloonType BalloonType;

    /// <summary>Items that the player gets in addition to the cards.</summary>
    public PresentStruct Present = new();
}

public sealed class GachaPlayCountList : BaseList<GachaPlayCountStruct>;
