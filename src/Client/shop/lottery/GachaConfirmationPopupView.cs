namespace Tivane;

/// <summary>Asks before cards are drawn, and says what will be left of what they cost.</summary>
public sealed class GachaConfirmationPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>A text id.</summary>
        public string GachaTitle = "";

        /// <summary>Free stars, tickets or points: what the player has of them.</summary>
        public int FreeQuantity;

        /// <summary>Stars that were paid for.</summary>
        public int PayQuantity;
        public GachaPlayCountStruct? GachaPlayCountStruct;
        public GachaUseType UseType;
        public Action<GachaPlayCountStruct>? OnDecide;
    }
}
