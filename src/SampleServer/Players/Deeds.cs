namespace Tivane.SampleServer;

/// <summary>What a player can do that missions count.</summary>
internal enum Deed
{
    /// <summary>Played to its end.</summary>
    Song,

    /// <summary>Gone up by one. In total it is the rank that he has, and everybody begins with the first.</summary>
    Rank,

    /// <summary>Read for the first time.</summary>
    Story,
    Offer,

    /// <summary>A card drawn.</summary>
    Draw,

    /// <summary>Opened on a training board.</summary>
    Square,

    /// <summary>A day on which he has come.</summary>
    Login,
}

/// <summary>How often a player has done something, as it stands at a moment.</summary>
internal readonly record struct Tally(int Total, int ThisMonth, int ThisWeek, int Today);

internal sealed class CountedDeeds
{
    public Dictionary<Deed, CountedDeed> Tallies = [];
}

internal sealed class CountedDeed
{
    public int Total;
    public Turns<int> Months = [], Weeks = [], Days = [];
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

    /// <summary>Days begin at midnight, weeks with their Monday.</summary>
    public Tally TallyOf(Deed deed)
    {
        var counted = Find(deed);
        return new(
            Math.Max(counted.Total, TracesOf(deed)),
            counted.Months.GetValueOrDefault(Calendar.MonthOf(Now)),
            counted.Weeks.GetValueOrDefault(Calendar.WeekOf(Now)),
            counted.Days.GetValueOrDefault(Calendar.DayOf(Now)));
    }

    private CountedDeed Find(Deed deed) => Of<CountedDeeds>().Tallies.GetValueOrDefault(deed) ?? new();

    /// <summary>What else tells of a deed: whoever has a rank or a record has done something for it, whatever was counted.</summary>
    private int TracesOf(Deed deed) => deed switch
    {
        Deed.Song => Of<MusicRecords>().Best.Values.Sum(static record => record.AttainsCount),
        Deed.Rank => With<Parameters>().Parameter().Rank,
        Deed.Story => Of<ReadStories>().Ids.Count,
        Deed.Login => Of<Visits>().Days,
        _ => 0,
    };
}
