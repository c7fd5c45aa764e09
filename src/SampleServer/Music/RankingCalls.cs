namespace Tivane.SampleServer;

/// <summary>Who has the best scores.</summary>
internal sealed class RankingCalls : Area
{
    /// <summary>Weaker scores, as a share of a flawless song, are not ranked.</summary>
    private const double Weakest = 0.5;

    /// <summary>How far somebody's scores lie apart from song to song.</summary>
    private const int Moods = 9;

    [Path("ranking/collect")]
    public RankingStruct Collect(RankingStruct request)
    {
        var playmusic = Master.Of<Playmusic>().Find(request.PlaymusicId) ?? throw new Refusal(Refusal.Unknown, "There is no such song.");
        var users = Master.Of<OtherPlayer>()
            .Select(player => Show(player, playmusic))
            .Append(ShowPlayer(playmusic))
            .Where(user => user.Score >= Master.FullScoreOf(playmusic) * Weakest)
            .OrderByDescending(static user => user.Score);
        return new(playmusic.PlaymusicId)
        {
            LastUpdateAt = $"{Now}",
            UserList = new() { ListData = [.. users.Take(ConstList.PLAYMUSIC_RANK_IN_QUANTITY)] },
        };
    }

    private RankingUserStruct Show(OtherPlayer player, Playmusic playmusic)
    {
        // Always the same, and for everybody another song is the best.
        var mood = (int)((long.Parse(player.PlayerId) * 31 + long.Parse(playmusic.PlaymusicId) * 17) % Moods) - Moods / 2;
        return new()
        {
            PlayerId = player.PlayerId,
            Nickname = player.Nickname,
            Rank = player.Rank,
            Score = (int)(playmusic.ScoreOf(player.Unit(Master), Master) * Math.Min(1, (player.Talent + mood) / 100f)),
            CardId = player.Favourite(Master).ShownCardId,
        };
    }

    private RankingUserStruct ShowPlayer(Playmusic playmusic)
    {
        var user = With<Users>().User();
        return new()
        {
            PlayerId = user.PlayerId,
            Nickname = user.Nickname,
            Rank = With<Parameters>().Parameter().Rank,
            Score = Of<MusicRecords>().Best.GetValueOrDefault(playmusic.PlaymusicId)?.MaxScore ?? 0,
            CardId = user.CardId,
        };
    }
}
