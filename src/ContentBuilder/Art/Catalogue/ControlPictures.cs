using System.Numerics;
using SkiaSharp;
using Tivane.Art.Interface;

namespace Tivane.Art.Catalogue;

/// <summary>Pictures of tabs, toggles, gauges, sliders, scroll bars, text fields and badges.</summary>
internal static class ControlPictures
{
    public static IEnumerable<Picture> All =>
    [
        Lying("Tab/track", 80, 52, Controls.TabTrack),
        Lying("Tab/selected", 80, 44, Controls.Tab),
        Control("Tab/footer_selected", 124, 68, Bars.Selection),
        Control("Toggle/on", 92, 44, (canvas, box) => Controls.ToggleTrack(canvas, box, on: true)),
        Control("Toggle/off", 92, 44, (canvas, box) => Controls.ToggleTrack(canvas, box, on: false)),
        Control("Toggle/knob_on", 38, 38, (canvas, box) => Controls.Knob(canvas, box, Theme.Mint.Base)),
        Control("Toggle/knob_off", 38, 38, (canvas, box) => Controls.Knob(canvas, box, Theme.Edge)),
        .. Gauge("Gauge/", 26),
        .. Gauge("Gauge/small_", 16),
        Control("Slider/knob", 44, 44, (canvas, box) => Controls.Knob(canvas, box, Theme.Yellow.Base)),
        Control("Scroll/track", 12, 40, Controls.ScrollTrack) with { Border = new(0, 8, 0, 8) },
        Control("Scroll/handle", 12, 48, Controls.ScrollHandle) with { Border = new(0, 12, 0, 12) },
        Control("Field/text", 56, 56, (canvas, box) => Controls.Field(canvas, box, isActive: false)) with { Border = new(22) },
        Control("Field/text_active", 56, 56, (canvas, box) => Controls.Field(canvas, box, isActive: true)) with { Border = new(22) },
        .. Tones.All.Select(tone => Lying($"Badge/{tone.Name}", 40, 28, (canvas, box) => Panel.BadgeSurface(canvas, box, tone.Tone))),
        Control("Badge/rank", 88, 88, (canvas, box) => Bars.RankStar(canvas, box.MidX, box.MidY)),
    ];

    /// <summary>
    /// Returns the pictures of a gauge: its track, and its filling in each colour. The filling has a single stripe between round ends; the game
    /// repeats it over the length of the gauge.
    /// </summary>
    private static IEnumerable<Picture> Gauge(string name, float height)
    {
        yield return Lying(name + "track", height * 3, height, Controls.GaugeTrack);
        var fill = height - Controls.GaugeRim * 2;
        var stripe = fill * Controls.StripeStep;
        foreach (var (tone, colors) in Tones.All)
            yield return Control(name + tone, stripe * 2, fill, (canvas, box) => Controls.GaugeFill(canvas, box, colors)) with { Border = new(stripe / 2, 0, stripe / 2, 0) };
    }

    /// <summary>Returns a picture with round ends that can be stretched horizontally.</summary>
    private static Picture Lying(string name, float width, float height, Action<SKCanvas, SKRect> draw) =>
        Control(name, width, height, draw) with { Border = new Vector4(1, 0, 1, 0) * (height / 2 + 2) };

    private static Picture Control(string name, float width, float height, Action<SKCanvas, SKRect> draw) =>
        new($"Tivane/Common/Image/{name}.png", width, height, draw) { Atlas = Atlases.Interface, Reach = 18 };
}
