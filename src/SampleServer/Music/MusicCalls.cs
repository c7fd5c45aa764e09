namespace Tivane.SampleServer;

/// <summary>A row of all songs.</summary>
internal sealed class Music : INeedsTexts
{
    public string MusicId = "";
    public string Title = "";
    public AttributeType Attribute;

    /// <summary>The rank from which on a player may play it.</summary>
    public int UnlockRank;
    public string Composer = "";
    public string Lyricist = "";
    public string Singer = "";

    /// <summary>Who drew the cover, if anybody wants to be named.</summary>
    public string Illustrator = "";

    /// <summary>Where it is sung.</summary>
    public string Stage = "";
    public string Floor = "";

    /// <summary>What is on its cover. It comes to the client as a picture.</summary>
    public string Cover = "";

    /// <summary>What runs on the monitors in both verses, and in the chorus.</summary>
    public string VerseMovie => MusicId + "_calm";
    public string ChorusMovie => MusicId + "_lively";

    /// <summary>The ids of texts for screens that ask for them: three names out of this table, and what is sung.</summary>
    public string ComposerId => "MusicComposer" + MusicId;
    public string LyricistId => "MusicLyricist" + MusicId;
    public string SingerId => "MusicSinger" + MusicId;
    public string LyricId => "MusicLyric" + MusicId;

    IEnumerable<string> INeedsTexts.TextIds => [LyricId];
}

/// <summary>A row of what counts for an event: a song in one difficulty.</summary>
internal sealed class EventMusic
{
    public string PlaymusicId = "";
    public string EventId = "";
}

/// <summary>A row of all songs in all difficulties.</summary>
internal sealed class Playmusic
{
    public string PlaymusicId = "";
    public string MusicId = "";
    public DifficultyType Difficulty;
    public int Level;
    public int Stamina;

    /// <summary>The score of these members for a flawless song, with average skills and without items.</summary>
    public int ScoreOf(IEnumerable<TrainedCard> members, Master master)
    {
        var attribute = master.Of<Music>()[MusicId].Attribute;
        var skills = master.Of<ScoreUnit>()[$"{Difficulty}"].Skills / 100f;
        var score = new LiveGameScore();
        foreach (var card in members)
            score.CharacterParamList.Add(new(card.Rock, card.Pops, card.Ballade, card.Attribute == attribute)
            {
                RockEffect = skills,
                PopsEffect = skills,
                BalladeEffect = skills,
            });
        var total = 0;
        for (var combo = 1; combo <= master.NotesIn(this); combo++) total = score.AddScore(LivePlayerParameter.InsideResultType.Perfect, combo);
        return total;
    }
}

/// <summary>A row of what there is to reach with every song.</summary>
internal sealed class PlaymusicMission
{
    public string MissionId = "";
    public DifficultyType Difficulty;
    public PlaymusicMissionType Type;
    public RankType Rank;

    /// <summary>A score is that of the song's own rank, whatever stands here; a combo is shorter where the song is.</summary>
    public int NeedValue;
    public Gift Item = null!;
}

/// <summary>The best that a player has done with each song.</summary>
internal sealed class MusicRecords
{
    public Dictionary<string, UserPlaymusicRecordStruct> Best = [];

    /// <summary>The songs that were open to him before a table asked for more.</summary>
    public HashSet<string> OpenBefore = [];
}

internal sealed class MusicCalls : Area
{
    /// <summary>So many of a song's notes in a row are enough for everything.</summary>
    private const double LongestCombo = 0.85;

    [Path("music/selectmusiclistnew"), Path("tutorial/collectmusic"), Kept]
    public SelectMusicList Collect() => new() { ListData = [.. Master.Of<Music>().Select(Show)] };

    [Path("music/info")]
    public MusicInfoStruct Info(MusicInfoStruct request)
    {
        var music = Master.Of<Music>().Find(request.MusicId) ?? throw new Refusal(Refusal.Unknown, "There is no such song.");
        return new(music.MusicId)
        {
            Title = music.Title,
            Icon = music.MusicId,
            Singer = music.Singer,
            Lyricist = music.Lyricist,
            Composer = music.Composer,
            Penname = music.Illustrator,
        };
    }

    /// <summary>The songs of the event that is running. Whoever looks for a song has left the stage.</summary>
    [Path("event/collectEventMusic")]
    public EventMusicList CollectOfEvent()
    {
        Of<StartedLive>().IsOpen = false;
        var rows = Master.Of<EventMusic>();
        return new()
        {
            EventId = rows.Count > 0 ? rows[0].EventId : "",
            ListData = [.. rows.Select(static row => new EventMusicStruct { PlaymusicId = row.PlaymusicId })],
        };
    }

    /// <summary>The text id of a song's title.</summary>
    public static string TitleOf(string musicId) => "MusicTitle" + musicId;

    public bool IsLocked(Music music) => IsLocked(music, With<Parameters>().Parameter().Rank);

    /// <summary>A song is open from its rank on; below that, when the player was able to sing it earlier or has completed its missions.</summary>
    public bool IsLocked(Music music, int rank) =>
        rank < music.UnlockRank
        && !Of<MusicRecords>().OpenBefore.Contains(music.MusicId)
        && !MissionsThatOpen(music).Any(group => With<Missions>().IsComplete(group.MissionGroupId))
        && !HasRecord(music);

    private bool HasRecord(Music music) =>
        Master.Of<Playmusic>().Any(playmusic => playmusic.MusicId == music.MusicId && Of<MusicRecords>().Best.ContainsKey(playmusic.PlaymusicId));

    /// <summary>The missions that open it.</summary>
    private IEnumerable<MissionGroup> MissionsThatOpen(Music music) => Master.Of<MissionGroup>().Where(group => group.Music == music.MusicId);

    private SelectMusicStruct Show(Music music, int index) => new()
    {
        MusicId = music.MusicId,
        SoundSource = music.MusicId,
        Title = music.Title,
        Icon = music.MusicId,
        Attribute = music.Attribute,
        UnlockText = IsLocked(music) ? Master.TextOf(MissionsThatOpen(music).Any() ? "MusicLock002" : "MusicLock001", music.UnlockRank) : "",
        DisplayOrder = index + 1,
        LiveStage = music.Stage,
        LiveFloor = music.Floor,
        MonitorMovieList = LiveCalls.Movies(music),
        PlaymusicList = new()
        {
            ListData =
            [
                .. from each in Master.Of<Playmusic>()
                   where each.MusicId == music.MusicId
                   orderby each.Difficulty
                   select Show(each),
            ],
        },
    };

    private PlaymusicStruct Show(Playmusic playmusic) => new()
    {
        PlaymusicId = playmusic.PlaymusicId,
        Difficulty = playmusic.Difficulty,
        Stamina = playmusic.Stamina,
        Level = playmusic.Level,
        UserPlaymusicRecord = Of<MusicRecords>().Best.GetValueOrDefault(playmusic.PlaymusicId) ?? new(),
        PlaymusicMissionList = MissionsOf(playmusic),
    };

    /// <summary>A rank that he has reached stays reached with his best score, whatever it takes since.</summary>
    private int ScoreFor(RankType rank, Playmusic playmusic)
    {
        var score = LiveCalls.RanksOf(playmusic, Master).First(row => row.Rank == rank).Score;
        var best = Of<MusicRecords>().Best.GetValueOrDefault(playmusic.PlaymusicId);
        return best?.ScoreRank >= rank ? Math.Min(score, best.MaxScore) : score;
    }

    /// <summary>A song that has too few notes for the highest one asks for less in all ranks.</summary>
    private int ComboFor(PlaymusicMission mission, Playmusic playmusic)
    {
        var highest = Master.Of<PlaymusicMission>()
            .Where(other => other.Type == mission.Type && other.Difficulty == mission.Difficulty)
            .Max(static other => other.NeedValue);
        return Math.Min(mission.NeedValue, (int)(mission.NeedValue * LongestCombo * Master.NotesIn(playmusic) / highest));
    }

    public PlaymusicMissionList MissionsOf(Playmusic playmusic) => new()
    {
        ListData =
        [
            .. from mission in Master.Of<PlaymusicMission>()
               where mission.Difficulty == playmusic.Difficulty
               let item = mission.Item.Show(Master)
               select new PlaymusicMissionStruct
               {
                   MissionType = mission.Type,
                   RankType = mission.Rank,
                   NeedValue = mission.Type switch
                   {
                       PlaymusicMissionType.Score => ScoreFor(mission.Rank, playmusic),
                       PlaymusicMissionType.Combo => ComboFor(mission, playmusic),
                       _ => mission.NeedValue,
                   },
                   Icon = item.Icon,
                   Quantity = item.Quantity,
                   Name = item.Name,
                   Description = item.Description,
               },
        ],
    };
}
