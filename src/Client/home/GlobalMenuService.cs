using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the menu that lies over most screens.</summary>
public sealed class GlobalMenuService : SingletonComponent<GlobalMenuService>
{
    /// <summary>Both are none while the menu is not built.</summary>
    public GlobalMenuHeader? Header { get; private set; }

    public GlobalMenuFooter? Footer { get; private set; }

    /// <summary>Builds the menu, once.</summary>
    public IEnumerator LoadGlobalMenu()
    {
        yield break;
    }
}
