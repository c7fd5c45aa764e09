namespace Tivane.SampleServer;

/// <summary>The ranking of the players with the best scores for a song.</summary>
internal sealed class RankingCalls : Area
{
    /// <summary>The lowest score that is ranked, as a share of the song's full score.</summary>
    private const double LowestShare = 0.5;

    /// <summary>
    /// The score of a simulated player differs from their talent by up to four percent in both directions, depending on the song. These are nine
    /// possible values.
    /// </summary>
    private const int Variations = 9;

    [Path("ranking/collect")]
    public RankingStruct Collect(RankingStruct request)
    {
        var playmusic = Master.Of<Playmusic>().Find(request.PlaymusicId) ?? throw new Refusal(Refusal.Unknown, "There is no such song.");
        var users = Master.Of<OtherPlayer>()
            .Select(player => Show(player, playmusic))
            .Append(ShowPlayer(playmusic))
            .Where(user => user.Score >= Master.FullScoreOf(playmusic) * LowestShare)
            .OrderByDescending(static user => user.Score);
        return new(playmusic.PlaymusicId)
        {
            LastUpdateAt = $"{Now}",
            UserList = new() { ListData = [.. users.Take(ConstList.PLAYMUSIC_RANK_IN_QUANTITY)] },
        };
    }

    private RankingUserStruct Show(OtherPlayer player, Playmusic playmusic)
    {
        // The variation is computed from the ids, so that it never changes, but differs between players and songs.
        var variation = (int)((long.Parse(player.PlayerId) * 31 + long.Parse(playmusic.PlaymusicId) * 17) % Variations) - Variations / 2;
        return new()
        {
            PlayerId = player.PlayerId,
            Nickname = player.Nickname,
            Rank = player.Rank,
            Score = (int)(playmusic.ScoreOf(player.Unit(Master), Master) * Math.Min(1, (player.Talent + variation) / 100f)),
            CardId = player.TrainedFavourite(Master).ShownCardId,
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
