using System.Numerics;
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>Frames for other content, such as pop-ups, list rows and message windows.</summary>
internal static class FramePictures
{
    public static IEnumerable<Picture> All =>
    [
        // The frames of pop-ups have several sizes, because much stretching distorts their stitches. Scenes use the nearest size.
        Popup("popup_small", 520, 340),
        Popup("popup", 760, 420),
        Popup("popup_tall", 712, 556),
        Popup("popup_large", 1080, 580),
        Ribbon("ribbon", Theme.Red),
        Ribbon("ribbon_blue", Theme.Blue),
        Glass("glass", 25, 236),
        Glass("glass_large", 36, 244),
        Glass("dropdown", 18, 252),
        Glass("row", 18, 246),
        // A large button for a picture with a name.
        Frame("tile", 84, 84, 34, Panel.Tile),
        // The tail that turns a glass pane into a speech bubble. It has to overlap the pane's edge by 3 units.
        Frame("bubble_tail", 28, 26, 0, Panel.BubbleTail),
        // The rim for pictures that are clipped to rounded corners. It hides their rough edge.
        Frame("rim", 64, 64, 28, Panel.Rim),
        Frame("message", 84, 84, 40, MessageWindow.DrawPane),
        // The line inside the message window. It is white, because the game tints it in the speaker's colour.
        Frame("message_seam", 84, 84, 40, (canvas, box) => MessageWindow.DrawSeam(canvas, box, SKColors.White)),
        .. Tones.All.Select(tone => Frame($"plate_{tone.Name}", 90, 54, 0, (canvas, box) => MessageWindow.DrawPlate(canvas, box, tone.Tone)) with { Border = new(44, 0, 30, 0) }),
        .. Tones.All.Select(tone => Frame($"row_{tone.Name}", 64, 64, 24, (canvas, box) => Panel.RowSurface(canvas, box, tone.Tone))),
    ];

    private static Picture Popup(string name, float width, float height) => Frame(name, width, height, 48, Panel.Pane) with { Atlas = null, Reach = 64 };

    /// <summary>Returns a title ribbon. The size of the picture is that of the ribbon's front; the tails extend beyond it.</summary>
    private static Picture Ribbon(string name, Tone tone) =>
        Frame(name, 360, 62, 0, (canvas, box) => Panel.Ribbon(canvas, box.MidX, box.MidY, box.Width, box.Height, tone)) with { Reach = Panel.Tail + 6, Border = new(120, 0, 120, 0) };

    private static Picture Glass(string name, float radius, byte alpha) =>
        Frame(name, radius * 2 + 14, radius * 2 + 14, radius + 2, (canvas, box) => new Surface(canvas).Glass(box, radius, alpha));

    private static Picture Frame(string name, float width, float height, float border, Action<SKCanvas, SKRect> draw) =>
        new($"Tivane/Common/Image/Frame/{name}.png", width, height, draw) { Atlas = Atlases.Interface, Reach = 32, Border = new Vector4(border) };
}
