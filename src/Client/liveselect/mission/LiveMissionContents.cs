namespace Tivane;

/// <summary>All missions of a song in one difficulty.</summary>
public sealed class LiveMissionContents : Component
{
    [FromScene] private StandardText scoreText = null!, comboText = null!, clearText = null!;

    /// <summary>The rows for missions of each kind, ordered by rank from C to S.</summary>
    [FromScene] private LiveMissionContent[] scoreContents = [], comboContetns = [], clearContents = [];
    [FromScene] private CanvasGroup canvasGroup = null!;
    private readonly List<LiveMissionContent> missionContentList = [];

    /// <summary>The rows of the missions that the song just played has completed.</summary>
    private readonly List<LiveMissionContent> updateMissionContentList = [];

    public bool IsInitialized => missionContentList.TrueForAll(static row => row.IsInitialized);

    /// <summary>True when no animation is running any more.</summary>
    public bool IsAnimations => !updateMissionContentList.Exists(static row => row.IsAnimation);

    /// <summary>The rewards of the missions that the song just played has completed.</summary>
    public IEnumerable<PresentGoodsStruct> Rewards => updateMissionContentList.Select(static row => row.Reward);

    /// <summary>Shows the missions, and marks those that the player has already completed.</summary>
    public void SetupContents(PlaymusicStruct playmusic) =>
        SetupContents(playmusic.PlaymusicMissionList, playmusic.UserPlaymusicRecord, playmusic.UserPlaymusicRecord);

    /// <summary>
    /// Shows the missions with the marks from before the song just played, and stores which missions that song has completed, so that these can be
    /// animated.
    /// </summary>
    public void SetupContents(LiveFinishStruct finish)
    {
        var assigned = SetupContents(finish.PlaymusicMissionList!, finish.BestBefore, finish.BestAfter);
        updateMissionContentList.AddRange(assigned.Where(pair => finish.HasReached(pair.Mission)).Select(static pair => pair.Row));
    }

    public void SetContentVisibility(bool isVisibility) => (canvasGroup.Alpha, canvasGroup.BlocksTouches) = (isVisibility ? 1 : 0, isVisibility);

    public void PlayContentsAnimation()
    {
        foreach (var row in updateMissionContentList) row.PlayAnimation();
    }

    public void SkipContentsAnimations()
    {
        foreach (var row in updateMissionContentList) row.SkipAnimation();
    }

    private List<(LiveMissionContent Row, PlaymusicMissionStruct Mission)> SetupContents(PlaymusicMissionList missions, UserPlaymusicRecordStruct marked,
        UserPlaymusicRecordStruct best)
    {
        scoreText.SetTextParams(best.MaxScore);
        comboText.SetTextParams(best.MaxCombo);
        clearText.SetTextParams(best.AttainsCount);
        var assigned = AssignRows(missions);
        foreach (var (row, mission) in assigned) row.SetClearContent(mission, mission.IsReachedWith(marked));
        return assigned;
    }

    /// <summary>Assigns each mission to the row of its kind and rank. Rows without a mission are hidden.</summary>
    private List<(LiveMissionContent Row, PlaymusicMissionStruct Mission)> AssignRows(PlaymusicMissionList missions)
    {
        List<(LiveMissionContent, PlaymusicMissionStruct)> assigned = [];
        foreach (var (rows, type) in new[] { (scoreContents, PlaymusicMissionType.Score), (comboContetns, PlaymusicMissionType.Combo),
            (clearContents, PlaymusicMissionType.Attains) })
        {
            assigned.AddRange(rows.Zip(missions.ListData.Where(mission => mission.MissionType == type).OrderBy(static mission => mission.RankType)));
            for (var i = 0; i < rows.Length; i++) rows[i].Object.Active = assigned.Exists(pair => pair.Item1 == rows[i]);
        }
        missionContentList.AddRange(assigned.Select(static pair => pair.Item1));
        return assigned;
    }
}
