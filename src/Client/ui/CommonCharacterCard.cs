using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows the picture of a card in one of several sizes. If several pictures are requested, only the last request counts, in whichever order they are
/// loaded.
/// </summary>
public sealed class CommonCharacterCard : Component
{
    [FromScene] private Image cardImage = null!;
    [FromScene] private string detachCardPath = "Tivane/Common/Image/Frame/frame_middle_none.png";

    /// <summary>The card's shadow, visible only while a picture of the card is.</summary>
    [FromScene] private Image? shadow;

    /// <summary>The number of the newest request for a picture. Requests with a lower number are outdated.</summary>
    private int newest;

    /// <summary>The id of the card whose picture was requested last; null for the picture of an empty slot.</summary>
    private string? newestCard;

    /// <summary>The sizes of card pictures. The names are also the names of the folders that hold them.</summary>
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

        /// <summary>Only the character, without background and frame.</summary>
        NoBackground = 3,
    }

    /// <summary>
    /// Whether at least one request for a card's picture has ended. Also true if that picture was missing, and while another one is loading.
    /// </summary>
    public bool IsLoaded { get; set; }

    /// <summary>Whether a picture is visible now.</summary>
    public bool IsSeen => cardImage.Enabled;

    public static string GetCharacterCardPath(string? cardId, CardType cardType, CardDecorationType decorationType) =>
        PathHelper.CardPath(cardType.ToString(), cardId ?? "", (int)decorationType);

    /// <param name="isSetNative">Whether the image takes the size of the loaded picture instead of the size set in the scene.</param>
    public IEnumerator LoadCard(string? cardId, CardType cardType, CardDecorationType decorationType, bool isSetNative) =>
        Load(GetCharacterCardPath(cardId, cardType, decorationType), isSetNative, cardId, () => IsLoaded = true);

    /// <summary>Shows the picture of an empty card slot.</summary>
    public IEnumerator LoadDetachCard() => Load(detachCardPath, isSetNative: true);

    public void UnloadSprite()
    {
        newest++;
        Show(null, isSetNative: false);
    }

    private IEnumerator Load(string path, bool isSetNative, string? cardId = null, Action? onShown = null)
    {
        var request = ++newest;
        // If only the decoration of the same card changes, the old picture stays visible until the new one is loaded, so that the card doesn't
        // flicker.
        if (cardId is null || cardId != newestCard) SetSeen(false);
        newestCard = cardId;
        yield return AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(path, sprite =>
        {
            Show(sprite, isSetNative);
            onShown?.Invoke();
        }, () => request == newest);
    }

    /// <summary>Shows a picture. With null the image is disabled, as an image without a picture would be drawn as a white rectangle.</summary>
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
