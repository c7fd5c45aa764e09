namespace Tivane;

/// <summary>Chooses the picture of the image on its object.</summary>
public class ImageSelector : SpriteSelector
{
    private Image? cachedImage;

    public Image CachedImage => cachedImage ??= Get<Image>() ?? throw new InvalidOperationException($"{this} needs an Image beside it.");

    public override Sprite? Sprite { get => CachedImage.Sprite; set => CachedImage.Sprite = value; }

    public override bool SpriteEnabled { get => CachedImage.Enabled; set => CachedImage.Enabled = value; }
}
