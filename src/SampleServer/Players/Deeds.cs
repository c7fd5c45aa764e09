namespace Tivane.SampleServer;

/// <summary>The things players do that missions count.</summary>
internal enum Deed
{
    /// <summary>A song was played to its end.</summary>
    Song,

    /// <summary>The player's rank has risen by one. In total, the rank itself is counted, which begins at 1.</summary>
    Rank,

    /// <summary>A story was read for the first time.</summary>
    Story,

    /// <summary>An offer was completed.</summary>
    Offer,

    /// <summary>A card was drawn.</summary>
    Draw,

    /// <summary>A square was opened on a card's training board.</summary>
    Square,

    /// <summary>The player has visited the game. Counts once a day.</summary>
    Login,
}

/// <summary>How often the player has done something by now, in total and in the current month, week and day.</summary>
internal readonly record struct Tally(int Total, int ThisMonth, int ThisWeek, int Today);

internal sealed class CountedDeeds
{
    public Dictionary<Deed, CountedDeed> Tallies = [];
}

internal sealed class CountedDeed
{
    public int Total;
    public PeriodValues<int> Months = [], Weeks = [], Days = [];
}

internal sealed class Deeds : Area
{
    public void Count(Deed deed, int times = 1)
    {
        var counted = Find(deed);
        Of<CountedDeeds>().Tallies[deed] = counted;
        counted.Total += times;
        counted.Months.Increase(Calendar.MonthOf(Now), times);
        counted.Weeks.Increase(Calendar.WeekOf(Now), times);
        counted.Days.Increase(Calendar.DayOf(Now), times);
    }

    /// <summary>Returns how often the player has done something. A day begins at midnight UTC, a week on Monday.</summary>
    public Tally TallyOf(Deed deed)
    {
        var counted = Find(deed);
        return new(
            Math.Max(counted.Total, MinimumOf(deed)),
            counted.Months.GetValueOrDefault(Calendar.MonthOf(Now)),
            counted.Weeks.GetValueOrDefault(Calendar.WeekOf(Now)),
            counted.Days.GetValueOrDefault(Calendar.DayOf(Now)));
    }

    private CountedDeed Find(Deed deed) => Of<CountedDeeds>().Tallies.GetValueOrDefault(deed) ?? new();

    /// <summary>
    /// Returns the least number of times that the player must have done something, judging by their records. It corrects counts that are too low,
    /// because counting was introduced later than these records.
    /// </summary>
    private int MinimumOf(Deed deed) => deed switch
    {
        Deed.Song => Of<MusicRecords>().Best.Values.Sum(static record => record.AttainsCount),
        Deed.Rank => With<Parameters>().Parameter().Rank,
        Deed.Story => Of<ReadStories>().Ids.Count,
        Deed.Login => Of<Visits>().Days,
        _ => 0,
    };
}
