using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>
/// A row of the radio's shows, which take turns week by week. What is said in it is written in content/Radio, its other texts are found by its id.
/// </summary>
internal sealed class RadioShow : INeedsTexts
{
    public string ShowId = "";

    /// <summary>Who asks for the letters to it.</summary>
    public string CharacterId = "";

    /// <summary>For the writer whose letter is read.</summary>
    public Gift Goods = null!;

    public string Theme => "RadioTheme" + ShowId;
    public string Subtitle => "RadioSubtitle" + ShowId;

    /// <summary>What the letters are to be about.</summary>
    public string Invitation => "RadioCall" + ShowId;

    IEnumerable<string> INeedsTexts.TextIds => [Theme, Subtitle, Invitation];
}

/// <summary>The shows that a player has heard, and his letters to them.</summary>
internal sealed class RadioLife
{
    /// <summary>By their weeks: each is paid once.</summary>
    public HashSet<string> Heard = [];

    /// <summary>By their rows, which come again in other weeks.</summary>
    public HashSet<string> Known = [];
    public Dictionary<string, string> Letters = [];
}

/// <summary>A new show each Monday. Its id is the week's, so that one that comes again is paid again.</summary>
internal sealed class Radio : Area
{
    /// <summary>The week of the first show of all, in January 2026.</summary>
    private const long FirstWeek = 2923;

    /// <summary>Letters are taken from Monday to Saturday.</summary>
    private const int DaysForLetters = 6;

    /// <summary>As much as there is room for where they are written.</summary>
    private const int LongestLetter = 60;

    private static readonly Gift ForListening = new("106", 100);

    private long Week => Calendar.WeekOf(Now);

    [Path("radio/collect")]
    public RadioTopStruct Collect() => new()
    {
        Radio = Show(Week),
        PastRadioList = { ListData = [Show(Week - 1)] },
        Recruitment = CallForLetters(Week + 1),
    };

    /// <summary>Whoever had last week's show on his screen when the new one began can still hear it.</summary>
    [Path("radio/collectplay")]
    public RadioPlayStruct Play(RadioPlayStruct request)
    {
        var (show, isChosen) = (Find(request.RadioId), Of<RadioLife>().Letters.ContainsKey(request.RadioId));
        var talk = TalkOf(show);
        var heard = talk.Where(line => isChosen || !line.IsForWriter);
        return new()
        {
            RadioId = request.RadioId,
            IsNew = !Of<RadioLife>().Heard.Contains(request.RadioId),
            IsAdopted = isChosen,
            Present = new() { PresentGoodsList = new[] { RewardFor(show, isChosen) }.Show(Master) },
            RadioTalkList = { ListData = [.. heard.Select((line, index) => Show(line, index, talk[0].CharacterId))] },
        };
    }

    /// <summary>Pays once, also when the first answer was lost.</summary>
    [Path("radio/firstplay")]
    public RadioFirstPlayStruct Hear(RadioFirstPlayStruct request)
    {
        var show = Find(request.RadioId);
        Of<RadioLife>().Known.Add(show.ShowId);
        if (Of<RadioLife>().Heard.Add(request.RadioId))
            RewardFor(show, Of<RadioLife>().Letters.ContainsKey(request.RadioId)).GiveTo(Call.Player, Master);
        return request;
    }

    /// <summary>The first letter counts. One that was begun in time and comes late is still read, if the show hasn't begun.</summary>
    [Path("radio/post")]
    public RadioPostStruct Write(RadioPostStruct request)
    {
        if (request.RadioId != IdOf(Week + 1)) throw new Refusal(ErrorCode.Outdated, $"No letters are taken for the show '{request.RadioId}'.");
        var letter = Profiles.Fit(request.Text, LongestLetter);
        if (letter.Length == 0) throw new Refusal(Refusal.Failure, "There is nothing in this letter.");
        Of<RadioLife>().Letters.TryAdd(request.RadioId, letter);
        return request;
    }

    private static string IdOf(long week) => week.ToString(CultureInfo.InvariantCulture);

    private static Gift RewardFor(RadioShow show, bool isChosen) => isChosen ? show.Goods : ForListening;

    /// <summary>An empty battery sets clocks to the first week of all, and there is one before it.</summary>
    private RadioShow ShowOf(long week) => Master.Of<RadioShow>()[(int)(Math.Abs(week) % Master.Of<RadioShow>().Count)];

    private RadioShow Find(string radioId) =>
        radioId == IdOf(Week) ? ShowOf(Week)
        : radioId == IdOf(Week - 1) ? ShowOf(Week - 1)
        : throw new Refusal(ErrorCode.Outdated, $"The show '{radioId}' is not on.");

    /// <summary>What the content builder has made of the written talk. A show that is lost is a short one.</summary>
    private List<Line> TalkOf(RadioShow show)
    {
        var commands = Master.StoryOf("radio" + show.ShowId)?.Commands ?? [];
        return commands.ConvertAll(static command => new Line(command[1], command[2], IsForWriter: command[0] == "Letter"));
    }

    /// <summary>Whoever opens the show stands at the left, her guests at the right.</summary>
    private static RadioTalkStruct Show(Line line, int index, string host) => new()
    {
        DisplayOrder = index + 1,
        Position = line.CharacterId == host ? RadioCharacterPosition.Left : RadioCharacterPosition.Right,
        CharacterId = line.CharacterId,
        Text = "Line" + line.Cue,
        VoiceId = line.Cue,
    };

    private RadioStruct Show(long week)
    {
        var show = ShowOf(week);
        return new()
        {
            RadioId = IdOf(week),
            RadioNo = (int)(week - FirstWeek + 1),
            Theme = show.Theme,
            Subtitle = show.Subtitle,
            StartDate = $"{Calendar.BeginOfWeek(week)}",
            CharacterIdList = [.. TalkOf(show).Select(static line => line.CharacterId).Distinct()],
            IsNew = IsNew(show, IdOf(week)),
        };
    }

    /// <summary>What he knows is nothing new to a player, unless his letter is answered in it.</summary>
    private bool IsNew(RadioShow show, string radioId)
    {
        var life = Of<RadioLife>();
        return !life.Heard.Contains(radioId) && (!life.Known.Contains(show.ShowId) || life.Letters.ContainsKey(radioId));
    }

    private RadioRecruitmentStruct CallForLetters(long week)
    {
        var show = ShowOf(week);
        return new()
        {
            RadioId = IdOf(week),
            Theme = show.Theme,
            Description = show.Invitation,
            CharacterId = show.CharacterId,
            Present = new() { PresentGoodsList = new[] { show.Goods }.Show(Master) },
            PresentDescription = "RadioPrize001",
            StartDate = $"{Calendar.BeginOfWeek(week - 1)}",
            EndDate = $"{Calendar.BeginOfWeek(week - 1) + DaysForLetters * Calendar.SecondsOfDay - 1}",
            IsPosted = Of<RadioLife>().Letters.ContainsKey(IdOf(week)),
        };
    }

    /// <param name="CharacterId">Who says it.</param>
    /// <param name="Cue">Under which it is heard; "Line" with it is the text's id.</param>
    /// <param name="IsForWriter">Only the one hears it whose letter is read.</param>
    private sealed record Line(string CharacterId, string Cue, bool IsForWriter);
}
