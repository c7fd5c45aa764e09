namespace Tivane;

/// <summary>How likely each card of a lottery is.</summary>
public sealed class GachaRatePopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>A text id.</summary>
        public string GachaTitle = "";
        public GachaProbabilityStruct? ProbabilityStruct;
    }
}
