namespace Tivane;

/// <summary>What there is to reach with a song in one difficulty.</summary>
public sealed class LiveMissionContents : Component
{
    [FromScene] private StandardText scoreText = null!, comboText = null!, clearText = null!;

    /// <summary>From rank C to S.</summary>
    [FromScene] private LiveMissionContent[] scoreContents = [], comboContetns = [], clearContents = [];
    [FromScene] private CanvasGroup canvasGroup = null!;
    private readonly List<LiveMissionContent> missionContentList = [];

    /// <summary>Those that the live has reached.</summary>
    private readonly List<LiveMissionContent> updateMissionContentList = [];

    public bool IsInitialized => missionContentList.TrueForAll(static row => row.IsInitialized);

    /// <summary>Nothing moves any more.</summary>
    public bool IsAnimations => !updateMissionContentList.Exists(static row => row.IsAnimation);

    /// <summary>What the player gets for the live.</summary>
    public IEnumerable<PresentGoodsStruct> Rewards => updateMissionContentList.Select(static row => row.Reward);

    /// <summary>Shows what the player has reached so far.</summary>
    public void SetupContents(PlaymusicStruct playmusic) =>
        SetupContents(playmusic.PlaymusicMissionList, playmusic.UserPlaymusicRecord, playmusic.UserPlaymusicRecord);

    /// <summary>The same as it was before a live, and keeps in mind what that has reached.</summary>
    public void SetupContents(LiveFinishStruct finish)
    {
        var dealt = SetupContents(finish.PlaymusicMissionList!, finish.BestBefore, finish.BestAfter);
        updateMissionContentList.AddRange(dealt.Where(pair => finish.HasReached(pair.Mission)).Select(static pair => pair.Row));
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
        var dealt = Deal(missions);
        foreach (var (row, mission) in dealt) row.SetClearContent(mission, mission.IsReachedWith(marked));
        return dealt;
    }

    /// <summary>Each mission gets the row of its kind and rank; rows that are left over are not seen.</summary>
    private List<(LiveMissionContent Row, PlaymusicMissionStruct Mission)> Deal(PlaymusicMissionList missions)
    {
        List<(LiveMissionContent, PlaymusicMissionStruct)> dealt = [];
        foreach (var (rows, type) in new[] { (scoreContents, PlaymusicMissionType.Score), (comboContetns, PlaymusicMissionType.Combo),
            (clearContents, PlaymusicMissionType.Attains) })
        {
            dealt.AddRange(rows.Zip(missions.ListData.Where(mission => mission.MissionType == type).OrderBy(static mission => mission.RankType)));
            for (var i = 0; i < rows.Length; i++) rows[i].Object.Active = dealt.Exists(pair => pair.Item1 == rows[i]);
        }
        missionContentList.AddRange(dealt.Select(static pair => pair.Item1));
        return dealt;
    }
}
