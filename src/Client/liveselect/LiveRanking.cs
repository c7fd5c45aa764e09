using System.Collections;

namespace Tivane;

/// <summary>
/// The ranking of a song in one difficulty, highest score first. If the player isn't among the best, a row for the player is added at the end.
/// </summary>
public sealed class LiveRanking : Component
{
    private readonly List<LiveRankingObject> rankingObjectList = [];

    [FromScene] private Template rankingObject = null!;
    [FromScene] private SceneObject rankingGroup = null!;

    public bool IsLoaded { get; private set; }

    public IEnumerator CreateRanking(RankingStruct ranking, PlaymusicStruct music)
    {
        var player = UserService.Instance.StructCache.Get<UserStruct>()!;
        var users = ranking.UserList.ListData;
        for (var (i, place) = (0, 0); i < users.Count; i++)
        {
            // Players with the same score share a place.
            if (i == 0 || users[i].Score != users[i - 1].Score) place++;
            Add().SetRanking(users[i], place, isPlayer: users[i].PlayerId == player.PlayerId, ranking.PlaymusicId);
        }
        if (!users.Exists(user => user.PlayerId == player.PlayerId)) Add().SetMyOutRanking(player, music.UserPlaymusicRecord);
        while (!rankingObjectList.TrueForAll(static row => row.IsInitialized)) yield return null;
        IsLoaded = true;
    }

    private LiveRankingObject Add()
    {
        var row = rankingObject.Create<LiveRankingObject>(rankingGroup);
        rankingObjectList.Add(row);
        return row;
    }
}
