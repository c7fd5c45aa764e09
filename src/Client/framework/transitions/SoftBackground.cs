using System.Collections;

namespace Tivane;

/// <summary>
/// What lies behind focus screens, out of focus: a small photograph for each of them. A lens blurs the newest one once, when it
/// changes, so that showing it costs no more than any picture.
/// </summary>
public sealed class SoftBackground : Component
{
    private const float PhotoScale = 0.25f;

    private readonly List<RenderTexture> photos = [];

    [FromScene] private RawImage picture = null!;

    /// <summary>The object of the lens and of what it looks at. It is there only while it works.</summary>
    [FromScene] private SceneObject lens = null!;

    [FromScene] private RawImage photo = null!;
    [FromScene] private string ignoredLayers = "";

    /// <summary>How far the picture covers what really lies there.</summary>
    public float Alpha { set => picture.Color = ColorHelper.SetAlpha(picture.Color, value); }

    /// <summary>Takes a photograph of the screen as it is, and shows it from now on.</summary>
    /// <param name="blurred">Where the lens draws what it sees.</param>
    public void Add(RenderTexture? blurred)
    {
        photos.Add(Game.Display.Capture(Layers.Mask(ignoredLayers), PhotoScale));
        picture.Texture = blurred?.Texture;
        ShowNewest();
    }

    /// <summary>Forgets one; if it was the newest, the one before shows again.</summary>
    public void RemoveAt(int index)
    {
        photos[index].Dispose();
        photos.RemoveAt(index);
        ShowNewest();
    }

    protected override void OnDestroy()
    {
        foreach (var taken in photos) taken.Dispose();
    }

    private void ShowNewest()
    {
        picture.Enabled = photos.Count > 0 && picture.Texture is not null;
        photo.Texture = photos.LastOrDefault()?.Texture;
        if (picture.Enabled) StartStep(Blur());
    }

    private IEnumerator Blur()
    {
        lens.Active = true;
        yield return Wait.EndOfFrame;
        lens.Active = false;
    }
}
