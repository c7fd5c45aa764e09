/*
 * While enabled, this renders a camera into a texture of its own and shows it; OnDisable detaches
 * both users before disposing of the texture.
 */
namespace Tivane;

/// <summary>Shows the picture of a camera on this object's <see cref="RawImage"/>.</summary>
public sealed class CloseUp : Component
{
    private RenderTexture? texture;

    [FromScene] private Camera? lens;

    protected override void OnEnable()
    {
        var size = Transform.Size * Game.Screen.PixelsPerUnit;
        // Rounds up, so 100.2 pixels become 101.
        texture = new((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
        lens!.Target = texture;
        Get<RawImage>()!.Texture = texture;
    }

    protected override void OnDisable()
    {
        Get<RawImage>()!.Texture = null;
        if (lens.Exists()) lens.Target = null;
        texture!.Dispose();
    }
}
