using System.Collections;

namespace Tivane;

/// <summary>How well the player knows an idol, on the way from level to level.</summary>
public sealed class LiveResultCharacterIntimacy : Component
{
    private const string IntimacyupAnimationName = "IntimacyEffect";

    [FromScene] private ImageSelector characterImage = null!;
    [FromScene] private Gauge intimacyGauge = null!;
    [FromScene] private StandardText intimacyLevelText = null!, nextIntimacyText = null!, getIntimacyText = null!;
    [FromScene] private Animator animator = null!;

    /// <summary>Seconds for each point.</summary>
    [FromScene] private float speed = 0.25f;
    private LiveResultCharacterStruct characterStruct = new();
    private List<IntimacyLevelMstStruct> levels = [];
    private IntimacyLevelMstStruct nowIntimacy = new();
    private Step? transition;

    public bool IsEndTransition { get; private set; }

    public int UpIntimacy => characterStruct.IntimacyUp.IntimacyAfter - characterStruct.IntimacyUp.Intimacy;

    public void SetCharacterIntimacy(LiveResultCharacterStruct character, IntimacyLevelMstList levels)
    {
        characterStruct = character;
        this.levels = [.. levels.ListData.OrderBy(static level => level.Level)];
        characterImage.SelectedKey = character.CharacterId;
        getIntimacyText.SetTextParams(UpIntimacy);
        Show(character.IntimacyUp.Intimacy);
    }

    /// <param name="isPlaySe">Only one of all ticks.</param>
    public void TransitionIntimacy(bool isPlaySe) => transition = StartStep(TransitionParameter(isPlaySe));

    public void UpdateSkipParameter()
    {
        transition?.Stop();
        Show(characterStruct.IntimacyUp.IntimacyAfter);
        IsEndTransition = true;
    }

    private IEnumerator TransitionParameter(bool isPlaySe)
    {
        var (from, to) = (characterStruct.IntimacyUp.Intimacy, Math.Min(characterStruct.IntimacyUp.IntimacyAfter, levels[^1].Intimacy));
        if (from < to) yield return Counting.Run(isPlaySe ? this : null, from, to, (to - from) * speed, Show);
        IsEndTransition = true;
    }

    /// <summary>Level and gauge follow the points, however far they jump from one frame to the next.</summary>
    private void Show(double intimacy)
    {
        var place = Math.Max(0, levels.FindLastIndex(level => level.Intimacy <= intimacy));
        if (nowIntimacy.Level > 0 && levels[place].Level > nowIntimacy.Level) animator.Play(IntimacyupAnimationName, 0, 0);
        nowIntimacy = levels[place];
        var span = levels[Math.Min(place + 1, levels.Count - 1)].Intimacy - nowIntimacy.Intimacy;
        intimacyLevelText.SetTextParams(nowIntimacy.Level);
        nextIntimacyText.SetTextParams(span);
        // At the highest level there is no next one: her heart is full, and all points are counted.
        nextIntimacyText.Object.Active = span > 0;
        (intimacyGauge.MinValue, intimacyGauge.MaxValue) = (0, span > 0 ? span : Math.Max(1, nowIntimacy.Intimacy));
        intimacyGauge.NowValue = span > 0 ? (float)(intimacy - nowIntimacy.Intimacy) : intimacyGauge.MaxValue;
    }
}
