namespace Tivane;

/// <summary>All cards that were drawn together.</summary>
public sealed class GachaResultView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public GachaPlayStruct? GachaPlayStruct;
        public GachaPlayCountStruct? GachaPlayCountStruct;
        public GachaUseType UseType;

        /// <summary>How many cards the player had when they were revealed.</summary>
        public int BeforeCardListCount;
    }
}
