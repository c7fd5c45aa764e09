using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>
/// A row of the table of radio shows, which are broadcast in turn, one each week. What is said in a show is written in content/Radio. The ids of its
/// other texts contain the show's id.
/// </summary>
internal sealed class RadioShow : INeedsTexts
{
    public string ShowId = "";

    /// <summary>Id of the idol who asks the players for letters to the show.</summary>
    public string CharacterId = "";

    /// <summary>What players get if their letter is read in the show.</summary>
    public Gift Goods = null!;

    public string Theme => "RadioTheme" + ShowId;
    public string Subtitle => "RadioSubtitle" + ShowId;

    /// <summary>Id of the text that says what the letters should be about.</summary>
    public string Invitation => "RadioCall" + ShowId;

    IEnumerable<string> INeedsTexts.TextIds => [Theme, Subtitle, Invitation];
}

/// <summary>The radio shows that a player has heard, and the player's letters to them.</summary>
internal sealed class RadioLife
{
    /// <summary>
    /// Ids of the broadcasts that the player has heard. A show that is repeated in another week has a new id, so its reward is given again.
    /// </summary>
    public HashSet<string> Heard = [];

    /// <summary>Ids of the rows of shows that the player has heard. They stay the same when a show is repeated.</summary>
    public HashSet<string> Known = [];

    /// <summary>The player's letters, by the id of the broadcast. Every letter is read in its show.</summary>
    public Dictionary<string, string> Letters = [];
}

/// <summary>
/// The radio, which has a new show each Monday. Clients identify a broadcast by the number of its week, so a repeated show counts as a new broadcast
/// with a reward of its own.
/// </summary>
internal sealed class Radio : Area
{
    /// <summary>Number of the week in January 2026 with the first show.</summary>
    private const long FirstWeek = 2923;

    /// <summary>Players can write letters from Monday to Saturday.</summary>
    private const int DaysForLetters = 6;

    /// <summary>Maximum length of a letter, as in the client's input field.</summary>
    private const int LongestLetter = 60;

    /// <summary>What players get for listening to a show without a letter of theirs: 100 friend points.</summary>
    private static readonly Gift ForListening = new("106", 100);

    private long Week => Calendar.WeekOf(Now);

    [Path("radio/collect")]
    public RadioTopStruct Collect() => new()
    {
        Radio = Show(Week),
        PastRadioList = { ListData = [Show(Week - 1)] },
        Recruitment = CallForLetters(Week + 1),
    };

    /// <summary>
    /// Returns what is said in a show. Last week's show is allowed too, because the player may have opened its screen before the new one began.
    /// </summary>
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

    /// <summary>
    /// Called when the player has heard a show. Its reward is given only once, even if the client repeats the request because the reply was lost.
    /// </summary>
    [Path("radio/firstplay")]
    public RadioFirstPlayStruct Hear(RadioFirstPlayStruct request)
    {
        var show = Find(request.RadioId);
        Of<RadioLife>().Known.Add(show.ShowId);
        if (Of<RadioLife>().Heard.Add(request.RadioId))
            RewardFor(show, Of<RadioLife>().Letters.ContainsKey(request.RadioId)).GiveTo(Call.Player, Master);
        return request;
    }

    /// <summary>
    /// Stores the player's letter to next week's show. Only the first one counts. It can still arrive on Sunday, if the player began to write in
    /// time.
    /// </summary>
    [Path("radio/post")]
    public RadioPostStruct Write(RadioPostStruct request)
    {
        if (request.RadioId != IdOf(Week + 1)) throw new Refusal(ErrorCode.Outdated, $"No letters are taken for the show '{request.RadioId}'.");
        if (request.Text.Length == 0) throw new Refusal(Refusal.Failure, "There is nothing in this letter.");
        Of<RadioLife>().Letters.TryAdd(request.RadioId, Profiles.Fit(request.Text, LongestLetter));
        return request;
    }

    private static string IdOf(long week) => week.ToString(CultureInfo.InvariantCulture);

    private static Gift RewardFor(RadioShow show, bool isChosen) => isChosen ? show.Goods : ForListening;

    /// <summary>
    /// Returns the show of a week. The week can be -1: a clock without a battery starts in week 0, in 1970, and clients also request the show of the
    /// week before.
    /// </summary>
    private RadioShow ShowOf(long week) => Master.Of<RadioShow>()[(int)(Math.Abs(week) % Master.Of<RadioShow>().Count)];

    private RadioShow Find(string radioId) =>
        radioId == IdOf(Week) ? ShowOf(Week)
        : radioId == IdOf(Week - 1) ? ShowOf(Week - 1)
        : throw new Refusal(ErrorCode.Outdated, $"The show '{radioId}' is neither that of this week nor of the last one.");

    /// <summary>Returns the lines of a show, from the script that the content builder has made. Without a script there are none.</summary>
    private List<Line> TalkOf(RadioShow show)
    {
        var commands = Master.StoryOf("radio" + show.ShowId)?.Commands ?? [];
        return commands.ConvertAll(static command => new Line(command[1], command[2], IsForWriter: command[0] == "Letter"));
    }

    /// <summary>Returns a line as a record. The idol who speaks first is the host and stands at the left, her guests at the right.</summary>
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

    /// <summary>
    /// Whether the client marks a broadcast as new. A repeated show that the player already knows isn't new, unless their letter is read in it.
    /// </summary>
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

    /// <param name="CharacterId">Id of the idol who speaks.</param>
    /// <param name="Cue">Id of the voice line. The id of its text is "Line" followed by this one.</param>
    /// <param name="IsForWriter">Whether only those players hear the line whose letter is read.</param>
    private sealed record Line(string CharacterId, string Cue, bool IsForWriter);
}
