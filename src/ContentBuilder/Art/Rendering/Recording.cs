using SkiaSharp;
using Tivane.Art.Catalogue;

namespace Tivane.Art.Rendering;

/// <summary>
/// What is drawn, command by command, with every colour and outline: found out in a fraction of the time that pixels take, and as long as it is
/// the same, so are they.
/// </summary>
public static class Recording
{
    public static byte[] Of(Picture picture) => Of(new SKRect(-picture.Reach, -picture.Reach, picture.Width + picture.Reach, picture.Height + picture.Reach), picture.Draw);

    public static byte[] Of(SKRect space, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(space));
        using var drawn = recorder.EndRecording();
        using var data = drawn.Serialize();
        return data.ToArray();
    }
}
