namespace Tivane;

/// <summary>The gauge of the live's rank, with marks that light up when the score passes them.</summary>
public sealed class LiveRankGauge : Component, IUpdate
{
    /// <summary>Where a mark's letter lies, seen from the gauge's pivot.</summary>
    private const float LabelOffset = 0.3f;

    [FromScene] private Transform? gauge;
    [FromScene] private Image? textureObject;

    /// <summary>The marks of B, A and S.</summary>
    [FromScene] private List<GaugeAtom> gaugeList = [];
    [FromScene] private float gaugeWidth = 236;

    private int startedCount;
    private bool hasMarks;

    public void Initialize(LiveMusicStruct music)
    {
        var full = LiveGameRank.FullScore(music);
        // Without rank S there is nothing to measure by: the gauge stays empty and its marks where they are.
        if (full == 0) return;
        hasMarks = true;
        foreach (var row in music.LiveScoreRankList!.ListData)
        {
            var mark = row.Rank - RankType.B;
            if (mark >= 0 && mark < gaugeList.Count) gaugeList[mark].Place((float)row.Score / full, gaugeWidth);
        }
    }

    /// <summary>How many marks have been passed.</summary>
    public int GetRank() => startedCount;

    public void Update()
    {
        if (!SoundGamePlayer.IsValid || gauge is null) return;
        var share = SoundGamePlayer.Instance.GetLiveRankPar();
        gauge.Size = gauge.Size with { X = share * gaugeWidth };
        if (!hasMarks) return;
        foreach (var mark in gaugeList)
        {
            if (mark.IsStarted || mark.Threshold >= share) continue;
            mark.Start(textureObject);
            SoundGamePlayer.Instance.PlaySe(SoundHelper.GetSeCueName((int)SeId.SeRank));
            startedCount++;
            return;
        }
    }

    public sealed class GaugeAtom
    {
        public SceneObject? Effect;

        /// <summary>The rank's picture.</summary>
        public Sprite? Sprite;
        public Transform? Label;

        /// <summary>The share of the gauge at which it lights up.</summary>
        public float Threshold { get; private set; }

        public bool IsStarted { get; private set; }

        internal void Place(float threshold, float width)
        {
            Threshold = threshold;
            if (Label is { } label) label.LocalPosition = label.LocalPosition with { X = width * (threshold - LabelOffset) };
        }

        internal void Start(Image? rank)
        {
            IsStarted = true;
            if (Effect is { } effect) effect.Active = true;
            if (rank is null || Sprite is null) return;
            rank.Sprite = Sprite;
            rank.Object.Active = true;
        }
    }
}
