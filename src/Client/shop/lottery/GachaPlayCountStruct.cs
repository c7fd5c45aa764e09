namespace Tivane;

/// <summary>So many cards at once, and what they cost.</summary>
public sealed class GachaPlayCountStruct : BaseStruct
{
    public int PlayCount;

    /// <summary>Tells the lottery which of its offers is meant.</summary>
    public int No;

    /// <summary>What it costs, in whatever the lottery takes.</summary>
    public int Quantity;
    public GachaBalloonType BalloonType;

    /// <summary>Comes with the cards.</summary>
    public PresentStruct Present = new();
}

public sealed class GachaPlayCountList : BaseList<GachaPlayCountStruct>;
