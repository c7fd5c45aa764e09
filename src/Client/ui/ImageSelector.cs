namespace Tivane;

/// <summary>Shows one of several sprites, chosen by key, in the <see cref="Image"/> on the same object.</summary>
public class ImageSelector : SpriteSelector
{
    private Image? cachedImage;

    public Image CachedImage => cachedImage ??= Get<Image>() ?? throw new InvalidOperationException($"{this} needs an Image beside it.");

    public override Sprite? Sprite { get => CachedImage.Sprite; set => CachedImage.Sprite = value; }

    public override bool SpriteEnabled { get => CachedImage.Enabled; set => CachedImage.Enabled = value; }
}
