using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>The calls that return game data which clients load after a login and then cache.</summary>
internal sealed class MasterLists : Area
{
    /// <summary>Adds to its reply all records that a client needs before it shows its first screen.</summary>
    [Path("data/update")]
    public EmptyStruct Update()
    {
        With<LiveCalls>().RefundUnfinished();
        With<Tutorial>().CorrectProgress();
        foreach (var endpoint in Endpoint.All)
            if (endpoint.IsWithMasterData && endpoint.TryRun(Call) is { } record) Call.Add(record);
        return new();
    }

    [WithMasterData]
    public TextMstStruct Texts() => Master.Texts;

    /// <summary>
    /// Returns the idols' profiles. They aren't part of the data after a login, so that the day's greeting has to request them: <see cref="Tidings"/>
    /// takes a request some seconds after the greeting as proof that the greeting has arrived.
    /// </summary>
    [Path("userDataCache/charactermst")]
    public CharacterMstList Characters() => new() { ListData = [.. Master.Of<Idol>().Select(Profile)] };

    [Path("userDataCache/intimacy-level-mst"), WithMasterData]
    public IntimacyLevelMstList IntimacyLevels() => new() { ListData = [.. Master.Of<IntimacyLevelMstStruct>()] };

    [Path("userDataCache/rarity-mst"), WithMasterData]
    public RarityMstList Rarities() => new() { ListData = [.. Master.Of<RarityMstStruct>()] };

    private static CharacterMstStruct Profile(Idol idol) => new()
    {
        CharacterId = idol.CharacterId,
        Name = "IdolName" + idol.CharacterId,
        NameKana = idol.Kana,
        NameAlphabet = "IdolAlphabet" + idol.CharacterId,
        SchoolYear = "IdolYear" + idol.CharacterId,
        Cv = "IdolVoice" + idol.CharacterId,
        Birthday = "IdolBirthday" + idol.CharacterId,
        Height = "IdolHeight" + idol.CharacterId,
        BloodType = "IdolBloodType" + idol.CharacterId,
        Favorite = "IdolFavorite" + idol.CharacterId,
        Dislike = "IdolDislike" + idol.CharacterId,
        Hobby = "IdolHobby" + idol.CharacterId,
        SpecialSkill = "IdolSkill" + idol.CharacterId,
        Personality = "IdolPersonality" + idol.CharacterId,
        Comment = "IdolComment" + idol.CharacterId,
    };
}

/// <summary>A row of the table of idols. The ids of the texts in an idol's profile contain the idol's id.</summary>
internal sealed class Idol : INeedsTexts
{
    public string CharacterId = "";
    public string Kana = "";

    /// <summary>
    /// The parts of an idol's profile that are written as texts, with ids such as "IdolName1". The birthday's text is generated from <see
    /// cref="Birthday"/>.
    /// </summary>
    private static readonly string[] Texts =
    [
        "Name", "Alphabet", "Year", "Voice", "Height", "BloodType", "Favorite", "Dislike", "Hobby", "Skill", "Personality", "Comment",
    ];

    /// <summary>Month and day, such as 05-05.</summary>
    public string Birthday = "";

    IEnumerable<string> INeedsTexts.TextIds => Texts.Select(text => "Idol" + text + CharacterId);

    /// <summary>Returns the idol's birthday in the given year, as a day number of <see cref="Calendar"/>.</summary>
    public long BirthdayIn(int year)
    {
        var date = DateTime.ParseExact($"{year}-{Birthday}", "yyyy-MM-dd", CultureInfo.InvariantCulture);
        return Calendar.DayOf(new DateTimeOffset(date, TimeSpan.Zero).ToUnixTimeSeconds());
    }
}
