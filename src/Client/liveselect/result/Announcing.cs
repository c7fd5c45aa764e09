using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Pop-ups for which the result waits.</summary>
internal static class Announcing
{
    /// <summary>Opens a pop-up, and goes on when the player has closed it.</summary>
    /// <param name="open">Makes its context, which calls back when that has happened.</param>
    public static IEnumerator Show(Func<Action, TivaneViewContext> open)
    {
        var isClosed = false;
        ViewService.Instance.AddView(open(() => isClosed = true));
        while (!isClosed) yield return null;
    }
}
