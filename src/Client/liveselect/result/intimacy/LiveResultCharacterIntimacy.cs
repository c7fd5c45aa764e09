using System.Collections;

namespace Tivane;

/// <summary>Animates the growth of the player's friendship with an idol, across several levels if necessary.</summary>
public sealed class LiveResultCharacterIntimacy : Component
{
    private const string IntimacyupAnimationName = "IntimacyEffect";

    [FromScene] private ImageSelector characterImage = null!;
    [FromScene] private Gauge intimacyGauge = null!;
    [FromScene] private StandardText intimacyLevelText = null!, nextIntimacyText = null!, getIntimacyText = null!;
    [FromScene] private Animator animator = null!;

    /// <summary>Duration of the animation in seconds for each friendship point.</summary>
    [FromScene] private float speed = 0.25f;
    private LiveResultCharacterStruct characterStruct = new();

    /// <summary>All friendship levels, the lowest first. Each contains the points from which it begins.</summary>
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

    /// <param name="isPlaySe">
    /// Whether the count plays ticking sounds. Several idols' counts run at the same time, and only one of them should tick.
    /// </param>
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
        if (from < to) yield return CountAnimation.Run(isPlaySe ? this : null, from, to, (to - from) * speed, Show);
        IsEndTransition = true;
    }

    /// <summary>
    /// Shows level and gauge for the given friendship points. The level is looked up anew each time, as a slow frame can skip whole levels.
    /// </summary>
    private void Show(double intimacy)
    {
        var place = Math.Max(0, levels.FindLastIndex(level => level.Intimacy <= intimacy));
        if (nowIntimacy.Level > 0 && levels[place].Level > nowIntimacy.Level) animator.Play(IntimacyupAnimationName, 0, 0);
        nowIntimacy = levels[place];
        var span = levels[Math.Min(place + 1, levels.Count - 1)].Intimacy - nowIntimacy.Intimacy;
        intimacyLevelText.SetTextParams(nowIntimacy.Level);
        nextIntimacyText.SetTextParams(span);
        // At the highest level there is no next one. The gauge is then full, and its text shows the points of that level.
        nextIntimacyText.Object.Active = span > 0;
        (intimacyGauge.MinValue, intimacyGauge.MaxValue) = (0, span > 0 ? span : Math.Max(1, nowIntimacy.Intimacy));
        intimacyGauge.NowValue = span > 0 ? (float)(intimacy - nowIntimacy.Intimacy) : intimacyGauge.MaxValue;
    }
}
