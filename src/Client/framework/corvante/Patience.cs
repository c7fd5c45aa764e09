using System.Collections;

namespace QIR.CORVANTE;

/// <summary>The wait for loads that may never end, and its limits in seconds. The loads go on after it.</summary>
public static class Patience
{
    /// <summary>For pictures that belong to a screen's first sight, but may join it while it comes in. Reading them from the device takes 0.1 s.</summary>
    public const double Opening = 0.3;

    /// <summary>Until the player is told that something comes: a longer wait without a sign looks like a fault. A help page is read in at most 0.4 s.</summary>
    public const double Sign = 0.45;

    /// <summary>Until the loading screen comes up. Its own opening and closing would make a shorter wait longer.</summary>
    public const double LoadingScreen = 1.5;

    /// <summary>Until the large indicator covers a screen that still looks ready. The loading screen goes first, or both would show in turn.</summary>
    public const double LargeSign = 2;

    /// <summary>For all else that a screen shows or plays, and can do without.</summary>
    public const double Content = 3;

    /// <summary>For what the player has opened the screen for: a help page, the voices of a radio show.</summary>
    public const double Wanted = 8;

    /// <summary>For the next byte of the game server's answer to a call.</summary>
    public const int Call = 100;

    /// <summary>For a whole web page: then it counts as missing.</summary>
    public const int WebPage = 20;

    /// <summary>For the next byte of what nobody needs: a silent request keeps others from its connection.</summary>
    public const int OptionalSilence = 20;

    /// <summary>For the next byte of what the game can't go on without: then the player is told that the connection is lost.</summary>
    public const int Silence = 60;

    /// <summary>For a set-up of the device's store or a purchase there: first for the end of the one before, then for its own.</summary>
    public const int Store = 60;

    public static IEnumerator WaitFor(Step load, double seconds = Content) => WaitFor([load], seconds);

    /// <param name="loads">The wait ends with the last of them.</param>
    /// <param name="seconds">The limit.</param>
    /// <param name="newestAnswer">A time from which the limit counts anew.</param>
    public static IEnumerator WaitFor(IReadOnlyList<Step> loads, double seconds = Content, Func<double>? newestAnswer = null)
    {
        var begin = Game.Time.RealNow;
        yield return Wait.Until(() => loads.All(static load => load.HasEnded)
            || Game.Time.RealNow - Math.Max(begin, newestAnswer?.Invoke() ?? begin) >= seconds);
    }
}
