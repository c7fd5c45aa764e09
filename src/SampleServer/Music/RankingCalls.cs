namespace Tivane.SampleServer;

/// <summary>The ranking of the players with the best scores for a song.</summary>
internal sealed class RankingCalls : Area
{
    /// <summary>The lowest score that is ranked, as a share of the song's full score.</summary>
    private const double Weakest = 0.5;

    /// <summary>
    /// The number of different results that an invented player can have: up to four percent more or less than their talent, depending on the song.
    /// </summary>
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
        // Computed from the ids, so that it never changes, and each player is best at another song.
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
