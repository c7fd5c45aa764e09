namespace Tivane;

/// <summary>Sells stones and stamina.</summary>
public sealed class ShopView : TivaneViewBase
{
    public enum TabType
    {
        Limited = 0,
        Star = 1,
        Stamina = 2,
    }

    public sealed class Context : TivaneViewContext
    {
        public TabType InitialTab;
    }
}
