namespace Tivane;

/// <summary>What there is to do, and what it brings.</summary>
public sealed class MissionView : OverHomeView
{
    public enum TabType
    {
        Special = 0,
        Weekly = 1,
        Main = 2,
        Newcomer = 3,
    }

    public sealed class Context : OverHomeContext
    {
        public TabType StartTabType;
    }
}
