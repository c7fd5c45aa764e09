namespace Tivane;

/// <summary>Sells stars, offers and stamina.</summary>
public sealed class ShopView : TivaneViewBase
{
    public enum TabType
    {
        Default = 0,
        Limited = 0,
        Star = 1,
        Stamina = 2,
    }

    public sealed class Context : TivaneViewContext
    {
        public TabType InitialTab = TabType.Limited;
    }
}
