using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the menu that lies over most screens.</summary>
public sealed class GlobalMenuService : SingletonComponent<GlobalMenuService>
{
    /// <summary>None while the menu is not built.</summary>
    public GlobalMenuFooter? Footer { get; private set; }
}
