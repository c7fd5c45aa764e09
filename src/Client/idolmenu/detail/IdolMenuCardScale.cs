using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// Lets the player look closely at a card: a tap brings it towards him, the next takes its frame away, the third puts it back, as one beside it
/// does at any time. Whoever owns the picture says how it is loaded.
/// </summary>
public sealed class IdolMenuCardScale : Component
{
    /// <summary>What the card may cover; it keeps its proportions there.</summary>
    [FromScene] private Transform screen = null!;
    [FromScene] private CanvasGroup zoomBackground = null!;

    /// <summary>Says what another tap does.</summary>
    [FromScene] private CanvasGroup zoomTexts = null!;
    [FromScene] private Transform cardTransForm = null!;
    [FromScene] private float zoomSpeed = 0.3f, displayCautionTextTime = 2, fadeCautionTextTime = 0.5f;
    private Vector2 originSize;
    private Vector3 originPosition;
    private Step? hint;
    private Action<CommonCharacterCard.CardType, CommonCharacterCard.CardDecorationType, bool>? onLoadCard;

    public enum DisplayType
    {
        LargeFrame = 0,
        LargeNoFrame = 1,

        /// <summary>At its place.</summary>
        None = 2,
    }

    /// <summary>The menu over all screens is left alone.</summary>
    public bool IsShowOnly { get; set; }

    public DisplayType Display { get; private set; } = DisplayType.None;

    public void SetCard(bool isShowOnly, Action<CommonCharacterCard.CardType, CommonCharacterCard.CardDecorationType, bool> onLoadCard) =>
        (IsShowOnly, this.onLoadCard) = (isShowOnly, onLoadCard);

    /// <summary>A card whose picture is still on its way is not looked at closely.</summary>
    public void OnClickCard()
    {
        if (Display == DisplayType.None && cardTransForm.Object.GetBelow<CommonCharacterCard>() is { IsSeen: false }) return;
        StopHintStep();
        StartStep(ClickCard());
    }

    /// <summary>From wherever it is back to its place.</summary>
    public void PutBack()
    {
        if (Display == DisplayType.None) return;
        Display = DisplayType.LargeNoFrame;
        OnClickCard();
    }

    public void StopHintStep()
    {
        hint?.Stop();
        zoomTexts.Alpha = 0;
    }

    protected override void OnCreate()
    {
        zoomTexts.Alpha = 0;
        zoomBackground.Object.Active = false;
    }

    private IEnumerator ClickCard()
    {
        using var input = InputService.Instance.ScopeLock();
        switch (Display)
        {
            case DisplayType.None:
                ShowMenu(false);
                (originSize, originPosition) = (cardTransForm.Size, cardTransForm.LocalPosition);
                zoomBackground.Object.Active = true;
                Display = DisplayType.LargeFrame;
                yield return MoveCard(originSize * MathF.Min(screen.Size.X / originSize.X, screen.Size.Y / originSize.Y), Vector3.Zero, isZoomIn: true);
                hint = StartStep(DisplayZoomTexts());
                break;
            case DisplayType.LargeFrame:
                Display = DisplayType.LargeNoFrame;
                onLoadCard?.Invoke(CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.NoFrame, false);
                break;
            default:
                ShowMenu(true);
                onLoadCard?.Invoke(CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.Frame, false);
                Display = DisplayType.None;
                yield return MoveCard(originSize, originPosition, isZoomIn: false);
                zoomBackground.Object.Active = false;
                break;
        }
    }

    private void ShowMenu(bool isShown)
    {
        if (IsShowOnly || !GlobalMenuService.IsValid) return;
        if (isShown)
        {
            GlobalMenuService.Instance.Header?.ShowHeader();
            GlobalMenuService.Instance.Footer?.ShowFooter();
            return;
        }
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
    }

    private IEnumerator MoveCard(Vector2 size, Vector3 place, bool isZoomIn)
    {
        Game.Tweens.Create().Alpha(zoomBackground, isZoomIn ? 1 : 0, zoomSpeed);
        Game.Tweens.Create().MoveLocal(cardTransForm, place, zoomSpeed).SetEase(EaseType.easeOutCubic);
        yield return Game.Tweens.Create().Resize(cardTransForm, size, zoomSpeed).SetEase(isZoomIn ? EaseType.easeOutBack : EaseType.easeOutCubic);
    }

    private IEnumerator DisplayZoomTexts()
    {
        zoomTexts.Alpha = 1;
        yield return Wait.Seconds(displayCautionTextTime);
        yield return Game.Tweens.Create().Alpha(zoomTexts, 0, fadeCautionTextTime);
    }
}
