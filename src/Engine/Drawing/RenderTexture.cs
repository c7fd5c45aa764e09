namespace Tivane.Engine;

/// <summary>A texture that a camera draws into. It can be shown wherever a texture can.</summary>
public sealed class RenderTexture : DataAsset, IDisposable
{
    private RenderTarget? target;

    public RenderTexture() { }

    public RenderTexture(int width, int height) => (Width, Height) = (width, height);

    /// <summary>In pixels.</summary>
    [FromScene] public int Width { get; private set; } = (int)GameScreen.Width;

    [FromScene] public int Height { get; private set; } = (int)GameScreen.LeastHeight;

    public Texture Texture => Target.Texture;

    internal RenderTarget Target => target ??= new(Width, Height);

    public static implicit operator Texture(RenderTexture texture) => texture.Texture;

    public void Dispose() => Target.Dispose();
}
