namespace Tivane;

/// <summary>
/// Request for a draw, and its reply. The request contains only <see cref="GachaId"/>, <see cref="PlayCount"/> and <see cref="No"/>.
/// </summary>
public sealed class GachaPlayStruct : BaseStruct
{
    public string GachaId = "";
    public int PlayCount;
    public int No;

    /// <summary>The drawn cards, in the order in which they are revealed.</summary>
    public GachaCardList CardList = new();
    public PresentStruct Present = new();

    /// <summary>The gacha from which the cards were drawn, with its draw options, so that the result screen can offer another draw.</summary>
    public GachaStruct Gacha = new();

    /// <summary>Whether the player gets the cards, and pays for them, only after confirming them, and may draw again instead.</summary>
    public bool Redrawable;

    public GachaPlayStruct()
    {
    }

    public GachaPlayStruct(string gachaId, int playCount, int no) => (GachaId, PlayCount, No) = (gachaId, playCount, no);
}
