using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A card's picture, in one of its sizes. Whatever was asked for last is shown, in whichever order the pictures arrive.</summary>
public sealed class CommonCharacterCard : Component
{
    [FromScene] private Image cardImage = null!;
    [FromScene] private string detachCardPath = "Tivane/Common/Image/Frame/frame_middle_none.png";

    /// <summary>Lies below the card, and is seen with it alone.</summary>
    [FromScene] private Image? shadow;
    private int newest;
    private string? newestCard;

    /// <summary>Named after the folders of the pictures.</summary>
    public enum CardType
    {
        Large = 0,
        Middle = 1,
        Small = 2,
    }

    public enum CardDecorationType
    {
        Frame = 1,
        NoFrame = 2,

        /// <summary>The character alone.</summary>
        NoBackground = 3,
    }

    /// <summary>Whether a card has arrived here; one that is still on its way changes nothing in that.</summary>
    public bool IsLoaded { get; set; }

    /// <summary>Whether there is anything to be seen of a card.</summary>
    public bool IsSeen => cardImage.Enabled;

    public static string GetCharacterCardPath(string? cardId, CardType cardType, CardDecorationType decorationType) =>
        PathHelper.CardPath(cardType.ToString(), cardId ?? "", (int)decorationType);

    /// <param name="isSetNative">The picture's own size, rather than that of the scene.</param>
    public IEnumerator LoadCard(string? cardId, CardType cardType, CardDecorationType decorationType, bool isSetNative) =>
        Load(GetCharacterCardPath(cardId, cardType, decorationType), isSetNative, cardId, () => IsLoaded = true);

    /// <summary>Shows that there is room for a card.</summary>
    public IEnumerator LoadDetachCard() => Load(detachCardPath, isSetNative: true);

    public void UnloadSprite()
    {
        newest++;
        Show(null, isSetNative: false);
    }

    private IEnumerator Load(string path, bool isSetNative, string? cardId = null, Action? onShown = null)
    {
        var request = ++newest;
        // A card that only puts off its frame doesn't blink.
        if (cardId is null || cardId != newestCard) SetSeen(false);
        newestCard = cardId;
        yield return AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(path, sprite =>
        {
            Show(sprite, isSetNative);
            onShown?.Invoke();
        }, () => request == newest);
    }

    /// <summary>Without a picture nothing is seen: an image would be a white pane.</summary>
    private void Show(Sprite? sprite, bool isSetNative)
    {
        cardImage.Sprite = sprite;
        if (isSetNative) cardImage.SetNativeSize();
        SetSeen(sprite is not null);
    }

    private void SetSeen(bool isSeen)
    {
        cardImage.Enabled = isSeen;
        if (shadow is not null) shadow.Enabled = isSeen;
    }
}
