using SkiaSharp;
using Tivane.Art.Catalogue;

namespace Tivane.Art.Rendering;

/// <summary>
/// What is drawn, command by command, with every colour and outline: found out in a fraction of the time that pixels take, and as long as it is
/// the same, so are they. Pixels are then made from it, so that nothing is worked out twice.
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

    /// <summary>All that was drawn.</summary>
    public byte[] Read()
    {
        using var data = drawn.Serialize();
        return data.ToArray();
    }

    public void Draw(SKCanvas canvas) => canvas.DrawPicture(drawn);

    public void Dispose() => drawn.Dispose();
}
