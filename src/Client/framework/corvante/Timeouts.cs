using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// Time limits, in seconds, for content and replies that may never arrive. <c>WaitFor</c> stops only the wait at its limit, not the load.
/// </summary>
public static class Timeouts
{
    /// <summary>
    /// How long a view delays its opening for pictures that should be visible from the start. Later ones still appear during the opening animation.
    /// Reading such pictures from the device takes 0.1 s.
    /// </summary>
    public const double Opening = 0.3;

    /// <summary>
    /// How long the player waits before a loading indicator or message is shown: a longer wait without one looks like a fault. Reading a help page
    /// from the device takes at most 0.4 s, and so shows none.
    /// </summary>
    public const double Indicator = 0.45;

    /// <summary>
    /// How long the player sees an empty or darkened screen before the large indicator appears in its middle. Longer than the opening of most screens on
    /// a slow connection, which would otherwise show the indicator for a moment only.
    /// </summary>
    public const double EmptyScreenIndicator = 0.75;

    /// <summary>
    /// How long a load takes before the full loading screen opens. The opening and closing animations of that screen would only prolong a shorter
    /// wait.
    /// </summary>
    public const double LoadingScreen = 1.5;

    /// <summary>
    /// How long the player waits before the large indicator covers a screen that still looks usable. Longer than <see cref="LoadingScreen"/>, so that
    /// the two aren't shown one after the other.
    /// </summary>
    public const double LargeIndicator = 2;

    /// <summary>The default limit, for pictures, sounds and other content that a screen can do without.</summary>
    public const double Content = 3;

    /// <summary>The limit for content for which the player has opened the screen, such as a help page or the voices of a radio show.</summary>
    public const double MainContent = 8;

    /// <summary>
    /// Seconds without received data after which the player is told that the server doesn't reply, and can restart the game. A request that has
    /// reached the server usually can't be repeated instead, because it may have been executed.
    /// </summary>
    public const int SilenceNotice = 8;

    /// <summary>Seconds without received data after which a call to the game server fails.</summary>
    public const int Call = 100;

    /// <summary>
    /// The same for the first attempt of a call that is sent again. Shorter, because the operating system retries on a broken connection at longer and
    /// longer intervals, while a new request can succeed as soon as the network is back.
    /// </summary>
    public const int RepeatedCall = 40;

    /// <summary>The limit for loading a whole web page. After that the page counts as missing.</summary>
    public const int WebPage = 20;

    /// <summary>
    /// Seconds without received data after which the download of optional content fails. A stalled download occupies a connection that others need.
    /// </summary>
    public const int OptionalSilence = 20;

    /// <summary>
    /// Seconds without received data after which the download of necessary content fails, and the player is told that the connection is lost.
    /// </summary>
    public const int Silence = 60;

    /// <summary>
    /// The limit for an operation of the device's payment store. Applied twice: to the wait for the previous operation, and to the operation itself.
    /// </summary>
    public const int Store = 60;

    public static IEnumerator WaitFor(Step load, double seconds = Content) => WaitFor([load], seconds);

    /// <param name="loads">The wait ends when all these steps have ended.</param>
    /// <param name="seconds">The time limit for the whole wait.</param>
    /// <param name="lastArrival">
    /// Returns when data last arrived (<see cref="Time.RealNow"/>). The time limit starts again with each arrival.
    /// </param>
    public static IEnumerator WaitFor(IReadOnlyList<Step> loads, double seconds = Content, Func<double>? lastArrival = null)
    {
        var begin = Game.Time.RealNow;
        yield return Wait.Until(() => loads.All(static load => load.HasEnded)
            || Game.Time.RealNow - Math.Max(begin, lastArrival?.Invoke() ?? begin) >= seconds);
    }
}
