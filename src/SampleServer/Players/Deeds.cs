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

/// <summary>How often a player has done something. Month, week and day are those of the last time.</summary>
internal sealed record Tally(int Total = 0, int ThisMonth = 0, int ThisWeek = 0, int Today = 0, long LastAt = 0);

internal sealed class CountedDeeds : IAges
{
    public Dictionary<Deed, Tally> Tallies = [];

    /// <summary>What was done while the clock was ahead counts as done now.</summary>
    public void Revise(Player player, Master master, long now)
    {
        foreach (var (deed, tally) in Tallies) Tallies[deed] = tally with { LastAt = Math.Min(tally.LastAt, now) };
    }
}

internal sealed class Deeds : Area
{
    public void Count(Deed deed, int times = 1)
    {
        var present = Present(deed);
        Of<CountedDeeds>().Tallies[deed] = new(present.Total + times, present.ThisMonth + times, present.ThisWeek + times, present.Today + times, Now);
    }

    /// <summary>As it stands at this moment: days begin at midnight, weeks with their Monday.</summary>
    public Tally TallyOf(Deed deed)
    {
        var present = Present(deed);
        return present with { Total = Math.Max(present.Total, TracesOf(deed)) };
    }

    private Tally Present(Deed deed)
    {
        var last = Of<CountedDeeds>().Tallies.GetValueOrDefault(deed) ?? new();
        return last with
        {
            ThisMonth = Calendar.MonthOf(last.LastAt) == Calendar.MonthOf(Now) ? last.ThisMonth : 0,
            ThisWeek = Calendar.WeekOf(last.LastAt) == Calendar.WeekOf(Now) ? last.ThisWeek : 0,
            Today = Calendar.DayOf(last.LastAt) == Calendar.DayOf(Now) ? last.Today : 0,
        };
    }

    /// <summary>What else tells of a deed. Whoever has played since before deeds were counted has done more than was counted.</summary>
    private int TracesOf(Deed deed) => deed switch
    {
        Deed.Song => Of<MusicRecords>().Best.Values.Sum(static record => record.AttainsCount),
        Deed.Rank => With<Parameters>().Parameter().Rank,
        Deed.Story => Of<ReadStories>().Ids.Count,
        Deed.Login => Of<Visits>().Days,
        _ => 0,
    };
}
