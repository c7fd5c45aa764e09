using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>What clients fetch once and then keep.</summary>
internal sealed class MasterLists : Area
{
    /// <summary>Brings everything that a client needs before it shows its first screen.</summary>
    [Path("data/update")]
    public EmptyStruct Update()
    {
        With<LiveCalls>().RefundUnfinished();
        With<Tutorial>().SkipFinishedFirstSong();
        foreach (var endpoint in Endpoint.All)
            if (endpoint.IsWithMasterData && endpoint.TryRun(Call) is { } record) Call.Add(record);
        return new();
    }

    [WithMasterData]
    public TextMstStruct Texts() => Master.Texts;

    /// <summary>Not with the master data: the greeting of a day asks for them, from which <see cref="Tidings"/> know that the player hears it.</summary>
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

/// <summary>A row of the idols. Their profiles are found by their id.</summary>
internal sealed class Idol : INeedsTexts
{
    public string CharacterId = "";
    public string Kana = "";

    /// <summary>What is written of each in a text of its own, "IdolName1" and so on. That of the birthday is made of this row.</summary>
    private static readonly string[] Texts =
    [
        "Name", "Alphabet", "Year", "Voice", "Height", "BloodType", "Favorite", "Dislike", "Hobby", "Skill", "Personality", "Comment",
    ];

    /// <summary>Month and day, such as 05-05.</summary>
    public string Birthday = "";

    IEnumerable<string> INeedsTexts.TextIds => Texts.Select(text => "Idol" + text + CharacterId);

    /// <summary>The number of that day.</summary>
    public long BirthdayIn(int year)
    {
        var date = DateTime.ParseExact($"{year}-{Birthday}", "yyyy-MM-dd", CultureInfo.InvariantCulture);
        return Calendar.DayOf(new DateTimeOffset(date, TimeSpan.Zero).ToUnixTimeSeconds());
    }
}
