namespace Tivane;

/// <summary>
/// Shows what lies on some layers as one picture, so that idols who fade don't show through one another, or a whole stage changes its colours.
/// While it is off, its camera rests, and all is seen directly.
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

    /// <summary>The window may change its size meanwhile.</summary>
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
