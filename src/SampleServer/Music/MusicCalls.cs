namespace Tivane.SampleServer;

/// <summary>A row of the table of songs.</summary>
internal sealed class Music : INeedsTexts
{
    public string MusicId = "";
    public string Title = "";
    public AttributeType Attribute;

    /// <summary>The player rank from which on the song can be played.</summary>
    public int UnlockRank;
    public string Composer = "";
    public string Lyricist = "";
    public string Singer = "";

    /// <summary>Name of the artist who drew the song's cover. Can be empty.</summary>
    public string Illustrator = "";

    /// <summary>Numbers of the pictures of the stage and of its floor on which the song is performed.</summary>
    public string Stage = "";
    public string Floor = "";

    /// <summary>Number of the picture that the content builder draws on the song's cover.</summary>
    public string Cover = "";

    /// <summary>Ids of the films on the stage's monitors, during the verses and during the chorus.</summary>
    public string VerseMovie => MusicId + "_calm";
    public string ChorusMovie => MusicId + "_lively";

    /// <summary>Text ids of the song's composer, lyricist, singer and lyrics, for screens that need ids instead of texts.</summary>
    public string ComposerId => "MusicComposer" + MusicId;
    public string LyricistId => "MusicLyricist" + MusicId;
    public string SingerId => "MusicSinger" + MusicId;
    public string LyricId => "MusicLyric" + MusicId;

    IEnumerable<string> INeedsTexts.TextIds => [LyricId];
}

/// <summary>A row of the table of songs that give event points, each at one difficulty.</summary>
internal sealed class EventMusic
{
    public string PlaymusicId = "";

    /// <summary>Ids of the events for which the song counts.</summary>
    public List<string> EventIds = [];
}

/// <summary>A row of the table that contains each song at each difficulty.</summary>
internal sealed class Playmusic
{
    public string PlaymusicId = "";
    public string MusicId = "";
    public DifficultyType Difficulty;
    public int Level;
    public int Stamina;

    /// <summary>Returns the score that these cards get for the song without a mistake, with average skills and without items.</summary>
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

/// <summary>A row of the table of goals that a player can reach with every song, such as a score or a number of lives.</summary>
internal sealed class PlaymusicMission
{
    public string MissionId = "";
    public DifficultyType Difficulty;
    public PlaymusicMissionType Type;
    public RankType Rank;

    /// <summary>
    /// The number that the player has to reach. Ignored for scores, because each song has its own. For combos it is reduced if the song has few
    /// notes.
    /// </summary>
    public int NeedValue;
    public Gift Item = null!;
}

/// <summary>The player's best results with each song at each difficulty.</summary>
internal sealed class MusicRecords
{
    public Dictionary<string, UserPlaymusicRecordStruct> Best = [];

    /// <summary>Ids of the songs that were open to the player before a new version required a higher rank for them. They remain open.</summary>
    public HashSet<string> OpenBefore = [];
}

internal sealed class MusicCalls : Area
{
    /// <summary>The longest combo that a goal can require, as a share of the song's notes.</summary>
    private const double LongestCombo = 0.85;

    [Path("music/selectmusiclistnew"), Path("tutorial/collectmusic"), CachedByClient]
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

    /// <summary>Returns the songs of the current event. The player is selecting a song, so a live that was started before is over.</summary>
    [Path("event/collectEventMusic")]
    public EventMusicList CollectOfEvent()
    {
        Of<StartedLive>().IsOpen = false;
        var running = With<Events>().Running;
        var songs = Master.Of<EventMusic>().Where(row => row.EventIds.Contains(running));
        return new() { EventId = running, ListData = [.. songs.Select(static row => new EventMusicStruct { PlaymusicId = row.PlaymusicId })] };
    }

    /// <summary>Returns the text id of a song's title.</summary>
    public static string TitleOf(string musicId) => "MusicTitle" + musicId;

    public bool IsLocked(Music music) => IsLocked(music, With<Parameters>().Parameter().Rank);

    /// <summary>
    /// Whether the song is locked for a player of this rank. Below <see cref="Music.UnlockRank"/> the song is only open if the player has played it
    /// before, could play it in an earlier version of the game, or has completed the missions that unlock it.
    /// </summary>
    public bool IsLocked(Music music, int rank) =>
        rank < music.UnlockRank
        && !Of<MusicRecords>().OpenBefore.Contains(music.MusicId)
        && !MissionsThatOpen(music).Any(group => With<Missions>().IsComplete(group.MissionGroupId))
        && !HasRecord(music);

    private bool HasRecord(Music music) =>
        Master.Of<Playmusic>().Any(playmusic => playmusic.MusicId == music.MusicId && Of<MusicRecords>().Best.ContainsKey(playmusic.PlaymusicId));

    /// <summary>Returns the mission groups that unlock the song when they are completed.</summary>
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

    /// <summary>
    /// Returns the score that a rank requires. If the player has already reached the rank, that is never more than their best score, so that they
    /// keep it when the required score is raised.
    /// </summary>
    private int ScoreFor(RankType rank, Playmusic playmusic)
    {
        var score = LiveCalls.RanksOf(playmusic, Master).First(row => row.Rank == rank).Score;
        var best = Of<MusicRecords>().Best.GetValueOrDefault(playmusic.PlaymusicId);
        return best?.ScoreRank >= rank ? Math.Min(score, best.MaxScore) : score;
    }

    /// <summary>
    /// Returns the combo that the mission requires. If the song has too few notes for the longest combo in the table, all combos are shorter for it.
    /// </summary>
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
