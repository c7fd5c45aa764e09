namespace Tivane.Engine;

/// <summary>
/// A texture into which a camera draws, as scenes declare it. It can be shown like any other texture. Its <see cref="RenderTarget"/>, which does the
/// work on the graphics card, is created when it is first used.
/// </summary>
public sealed class RenderTexture : DataAsset, IDisposable
{
    private RenderTarget? target;

    public RenderTexture() { }

    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="samples">See <see cref="Samples"/>.</param>
    /// <param name="isSmooth">See <see cref="Smooth"/>.</param>
    public RenderTexture(int width, int height, int samples = 0, bool isSmooth = true) => (Width, Height, Samples, Smooth) = (width, height, samples, isSmooth);

    internal RenderTexture(RenderTarget target) : this(target.Width, target.Height) => this.target = target;

    /// <summary>In pixels.</summary>
    [FromScene] public int Width { get; private set; } = (int)GameScreen.Width;

    [FromScene] public int Height { get; private set; } = (int)GameScreen.LeastHeight;

    /// <summary>Samples per pixel, which smooth the edges of rotated shapes: 2 or 4, as far as the graphics card supports it. 0 for none.</summary>
    [FromScene] public int Samples { get; private set; }

    /// <summary>Whether pixels are interpolated when the texture is enlarged; false keeps them sharp.</summary>
    [FromScene] public bool Smooth { get; private set; } = true;

    public Texture Texture => Target.Texture;

    internal RenderTarget Target => target ??= new(Width, Height, Samples, Smooth);

    public static implicit operator Texture(RenderTexture texture) => texture.Texture;

    public void Dispose() => Target.Dispose();
}
