using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// Lets the player enlarge a card. The first tap enlarges the card, the second hides its frame, the third shrinks it back. A tap beside the card
/// shrinks it at any time. The picture itself is loaded by a callback.
/// </summary>
public sealed class IdolMenuCardScale : Component
{
    /// <summary>Area that the enlarged card may fill. The card keeps its aspect ratio.</summary>
    [FromScene] private Transform screen = null!;
    [FromScene] private CanvasGroup zoomBackground = null!;

    /// <summary>Hint that says what the next tap does. It fades out after <see cref="displayCautionTextTime"/> seconds.</summary>
    [FromScene] private CanvasGroup zoomTexts = null!;
    [FromScene] private Transform cardTransForm = null!;

    /// <summary>Durations in seconds: of the card's enlargement, of the hint, and of its fade-out.</summary>
    [FromScene] private float zoomSpeed = 0.3f, displayCautionTextTime = 2, fadeCautionTextTime = 0.5f;

    /// <summary>Size and position that the card had before it was enlarged.</summary>
    private Vector2 originSize;
    private Vector3 originPosition;
    private Step? hint;
    private Action<CommonCharacterCard.CardType, CommonCharacterCard.CardDecorationType, bool>? onLoadCard;

    public enum DisplayType
    {
        LargeFrame = 0,
        LargeNoFrame = 1,

        /// <summary>The card is not enlarged.</summary>
        None = 2,
    }

    /// <summary>
    /// Whether the menu bars at the top and bottom of the screen are left as they are. Otherwise they are hidden while the card is enlarged.
    /// </summary>
    public bool IsShowOnly { get; set; }

    public DisplayType Display { get; private set; } = DisplayType.None;

    public void SetCard(bool isShowOnly, Action<CommonCharacterCard.CardType, CommonCharacterCard.CardDecorationType, bool> onLoadCard) =>
        (IsShowOnly, this.onLoadCard) = (isShowOnly, onLoadCard);

    /// <summary>
    /// Handles a tap on the card: the first tap enlarges it, the second hides its frame, the third shrinks it back. The first tap does nothing while
    /// the card's picture is still loading.
    /// </summary>
    public void OnClickCard()
    {
        if (Display == DisplayType.None && cardTransForm.Object.GetBelow<CommonCharacterCard>() is { IsSeen: false }) return;
        StopHintStep();
        StartStep(ClickCard());
    }

    /// <summary>Shrinks an enlarged card back to its normal size and place.</summary>
    public void PutBack()
    {
        if (Display == DisplayType.None) return;
        // Acts like the third tap on the card, which shrinks it.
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
