using System.Collections;

namespace Tivane;

/// <summary>Shows the pop-ups of the result screen one after another: each one opens when the previous one has been closed.</summary>
internal static class ResultPopup
{
    /// <summary>Opens a pop-up and waits until the player has closed it.</summary>
    /// <param name="open">Creates the pop-up's context. Gets a callback that the pop-up has to call when it is closed.</param>
    public static IEnumerator Show(Func<Action, TivaneViewContext> open)
    {
        var isClosed = false;
        yield return PassingView.Open(open(() => isClosed = true), () => isClosed = true);
        while (!isClosed) yield return null;
    }
}
