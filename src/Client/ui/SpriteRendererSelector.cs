namespace Tivane;

/// <summary>Chooses the picture of the sprite on its object.</summary>
public class SpriteRendererSelector : SpriteSelector
{
    private SpriteRenderer? cachedSpriteRenderer;

    public SpriteRenderer CachedSpriteRenderer =>
        cachedSpriteRenderer ??= Get<SpriteRenderer>() ?? throw new InvalidOperationException($"{this} needs a SpriteRenderer beside it.");

    public override Sprite? Sprite { get => CachedSpriteRenderer.Sprite; set => CachedSpriteRenderer.Sprite = value; }

    public override bool SpriteEnabled { get => CachedSpriteRenderer.Enabled; set => CachedSpriteRenderer.Enabled = value; }
}
