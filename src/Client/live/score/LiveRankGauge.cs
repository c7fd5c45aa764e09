namespace Tivane;

/// <summary>The rank gauge of a live. It has a mark for each rank, which lights up when the score passes it.</summary>
public sealed class LiveRankGauge : Component, IUpdate
{
    /// <summary>The point of the gauge, as a share of its width, from which the positions of the ranks' letters are measured.</summary>
    private const float LabelOffset = 0.3f;

    [FromScene] private Transform? gauge;

    /// <summary>Shows the letter of the highest rank that the score has reached.</summary>
    [FromScene] private Image? textureObject;

    /// <summary>The marks of the ranks B, A and S on the gauge, in this order.</summary>
    [FromScene] private List<GaugeAtom> gaugeList = [];
    [FromScene] private float gaugeWidth = 236;

    private int startedCount;
    private bool hasMarks;

    public void Initialize(LiveMusicStruct music)
    {
        var full = LiveGameRank.FullScore(music);
        // Without a score for rank S, the gauge has no scale: it remains empty, and its marks keep the positions of the scene file.
        if (full == 0) return;
        hasMarks = true;
        foreach (var row in music.LiveScoreRankList!.ListData)
        {
            var mark = row.Rank - RankType.B;
            if (mark >= 0 && mark < gaugeList.Count) gaugeList[mark].Place((float)row.Score / full, gaugeWidth);
        }
    }

    /// <summary>Returns how many ranks the score has reached, by the marks that light up on the gauge.</summary>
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
            // At most one mark lights up per frame.
            return;
        }
    }

    public sealed class GaugeAtom
    {
        public SceneObject? Effect;

        /// <summary>Picture of the rank. It is shown when the score has reached the rank.</summary>
        public Sprite? Sprite;
        public Transform? Label;

        /// <summary>The point of the rank gauge, from 0 (empty) to 1 (full), at which the rank's mark lights up.</summary>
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
