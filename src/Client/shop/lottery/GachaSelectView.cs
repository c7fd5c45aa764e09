namespace Tivane;

/// <summary>The lotteries.</summary>
public sealed class GachaSelectView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public int Index;

        /// <summary>The one to show first.</summary>
        public string GachaId = "";
    }
}
