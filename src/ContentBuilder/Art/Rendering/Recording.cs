using SkiaSharp;
using Tivane.Art.Catalogue;

namespace Tivane.Art.Rendering;

/// <summary>
/// The recorded drawing commands of a picture. Recording them takes a fraction of the time of rendering. As long as the commands stay the same, the
/// pixels do too, so the builder renders a picture only if its recording has changed, and does so from the recording.
/// </summary>
public sealed class Recording : IDisposable
{
    private readonly SKPicture drawn;

    public Recording(Picture picture)
        : this(new SKRect(-picture.Reach, -picture.Reach, picture.Width + picture.Reach, picture.Height + picture.Reach), picture.Draw) { }

    public Recording(SKRect space, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(space));
        drawn = recorder.EndRecording();
    }

    /// <summary>Returns all drawing commands as bytes, to compare them with those of an earlier build.</summary>
    public byte[] Read()
    {
        using var data = drawn.Serialize();
        return data.ToArray();
    }

    public void Draw(SKCanvas canvas) => canvas.DrawPicture(drawn);

    public void Dispose() => drawn.Dispose();
}
