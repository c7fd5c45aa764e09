namespace Tivane.SampleServer;

/// <summary>Counts how often other players have used the player's favourite card in a live, which is one play of a song.</summary>
internal sealed class Appearances : IHasInitialState
{
    /// <summary>
    /// How many lives with the player's favourite card give a reward for one day, and how many days are rewarded after a longer absence.
    /// </summary>
    private const int MostInADay = 10, MostDays = 3;

    /// <summary>
    /// When the lives with the player's favourite card were last counted. <see cref="StartTimes"/> is a list because the device's clock may be set
    /// back.
    /// </summary>
    public StartTimes Counted = [];

    /// <summary>How many lives with the player's favourite card were counted for each day.</summary>
    public PeriodValues<int> Days = [];

    /// <summary>How many lives real players on this server have played with the player's favourite card since the last count, by day.</summary>
    public PeriodValues<int> OnStage = [];

    /// <summary>Called when this part of the player's state is created. Only lives from then on count.</summary>
    public void Begin(Player player, Master master, long now) => Counted.Start(now);

    /// <param name="now">The end of the counted period, which begins at the last count.</param>
    /// <param name="countVisits">
    /// Returns how often the player's simulated friends have visited the game between two times. Each visit counts as one live with the card.
    /// </param>
    public int CountNew(long now, Func<long, long, int> countVisits)
    {
        var (last, today, count) = (Counted.Last(now), Calendar.DayOf(now), 0);
        Counted.Start(now);
        // The clock is behind the time of all earlier counts, so no time has passed in which lives could be counted.
        if (last == 0) return 0;
        for (var day = Math.Max(Calendar.DayOf(last), today - MostDays + 1); day <= today; day++)
        {
            var begin = day * Calendar.SecondsOfDay;
            OnStage.Remove(day, out var songs);
            songs += countVisits(Math.Max(last, begin), Math.Min(now, begin + Calendar.SecondsOfDay));
            var more = Math.Min(songs, MostInADay - Days.GetValueOrDefault(day));
            Days.Increase(day, more);
            count += more;
        }
        return count;
    }
}
