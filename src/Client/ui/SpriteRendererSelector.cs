namespace Tivane;

/// <summary>Shows one of several sprites, chosen by key, in the <see cref="SpriteRenderer"/> on the same object.</summary>
public class SpriteRendererSelector : SpriteSelector
{
    private SpriteRenderer? cachedSpriteRenderer;

    public SpriteRenderer CachedSpriteRenderer =>
        cachedSpriteRenderer ??= Get<SpriteRenderer>() ?? throw new InvalidOperationException($"{this} needs a SpriteRenderer beside it.");

    public override Sprite? Sprite { get => CachedSpriteRenderer.Sprite; set => CachedSpriteRenderer.Sprite = value; }

    public override bool SpriteEnabled { get => CachedSpriteRenderer.Enabled; set => CachedSpriteRenderer.Enabled = value; }
}
