namespace Tivane;

/// <summary>
/// Draws all objects on certain layers into one picture, which can then be faded or filtered as a whole. While it is off, the objects are drawn
/// directly.
/// </summary>
public sealed class LayerPicture : Component, ILateUpdate
{
    private RenderTexture? texture;

    [FromScene] private Camera lens = null!;
    [FromScene] private RawImage picture = null!;

    public bool IsOn
    {
        get => lens.Object.Active;
        set
        {
            if (value) Fit();
            lens.Object.Active = picture.Enabled = value;
            if (!value) Release();
        }
    }

    /// <summary>Adapts the picture to the window, whose size may change at any time.</summary>
    public void LateUpdate()
    {
        if (IsOn) Fit();
    }

    protected override void OnDestroy() => Release();

    private void Fit()
    {
        var screen = Game.Screen;
        var (width, height) = ((int)screen.View.Width, (int)screen.View.Height);
        lens.OrthographicSize = screen.Size.Y / 2;
        if (texture?.Width == width && texture.Height == height) return;
        Release();
        lens.Target = texture = new(width, height);
        picture.Texture = texture;
    }

    private void Release()
    {
        (lens.Target, picture.Texture) = (null, null);
        texture?.Dispose();
        texture = null;
    }
}
