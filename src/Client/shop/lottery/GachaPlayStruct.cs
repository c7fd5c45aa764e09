namespace Tivane;

/// <summary>A draw. Whoever asks for one says only which.</summary>
public sealed class GachaPlayStruct : BaseStruct
{
    public string GachaId = "";
    public int PlayCount;
    public int No;

    /// <summary>In the order in which they come.</summary>
    public GachaCardList CardList = new();
    public PresentStruct Present = new();

    /// <summary>The lottery as it stands after the draw.</summary>
    public GachaStruct Gacha = new();

    /// <summary>The cards are the player's only when he decides so; until then he may draw others.</summary>
    public bool Redrawable;

    public GachaPlayStruct()
    {
    }

    public GachaPlayStruct(string gachaId, int playCount, int no) => (GachaId, PlayCount, No) = (gachaId, playCount, no);
}
