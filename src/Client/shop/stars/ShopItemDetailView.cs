namespace Tivane;

/// <summary>Describes an offer.</summary>
public sealed class ShopItemDetailView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>Shown as it is.</summary>
        public string BodyText = "";
    }
}
