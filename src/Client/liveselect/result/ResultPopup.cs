using System.Collections;

namespace Tivane;

/// <summary>Pop-ups for which the result waits.</summary>
internal static class Announcing
{
    /// <summary>Opens a pop-up, and goes on when the player has closed it.</summary>
    /// <param name="open">Makes its context, which calls back when that has happened.</param>
    public static IEnumerator Show(Func<Action, TivaneViewContext> open)
    {
        var isClosed = false;
        yield return PassingView.Open(open(() => isClosed = true), () => isClosed = true);
        while (!isClosed) yield return null;
    }
}
