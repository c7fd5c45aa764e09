namespace Tivane;

/// <summary>The monitors of the stage. This stage has none, so there is never anything to load.</summary>
public sealed class LiveMonitorManager : Component
{
    public bool IsLoadComplated() => true;
}
