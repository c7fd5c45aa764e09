using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Place of stories: a café by the sea.</summary>
public sealed class CoffeeHouse(SKCanvas canvas) : StoryPlace(canvas)
{
    private const float Floor = 500;

    public override void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Floor), new(0xFF, 0xEC, 0xDC), new(0xFF, 0xF5, 0xE8));
        Window();
        Shelves();
        for (var i = 0; i < 18; i++) Shape($"{i * 72 - 6},-130! {i * 72 + 66},-130! {i * 72 + 66},4 {i * 72 + 30},24 {i * 72 - 6},4", i % 2 == 0 ? "#FFFDF8" : "#FFB3C4", 6);
        Boards(Floor, "#E9BE98", "#FBDDBB", "#C6926C");
        Shape("760,330! 1300,330! 1300,520! 772,520!", "#E9B48C", 8);
        Shape("744,312! 1300,312! 1300,334! 744,334!", "#FFF7EC", 4);
        for (var x = 790; x < 1280; x += 96) Box(x, 352, 78, 146, "#F5CBA4", 5);
        Cakes();
        foreach (var x in (float[])[190, 560]) Table(x);
        foreach (var x in (float[])[250, 620, 990]) Lamp(x, 104);
    }

    private void Window()
    {
        using var pane = Curve.Closed("70,60! 690,60! 690,390! 70,390!");
        using (painter.Inside(pane))
        {
            Sky.Fill(canvas, new(70, 60, 690, 390), new(0x9C, 0xDA, 0xFC), new(0xF4, 0xFC, 0xFF));
            Sky.Cloud(painter, 260, 250, 300, 5);
            Sky.Cloud(painter, 560, 210, 240, 8);
            Sky.Fill(canvas, new(70, 318, 690, 390), new(0x82, 0xDC, 0xF2), new(0x62, 0xC8, 0xEE));
            for (var i = 0; i < 9; i++) painter.Glow(90 + i * 74, 396, 60, 40, new(0x9F, 0xDC, 0xA4));
        }
        painter.Line = 11;
        painter.Outline(pane, new(0xE3, 0xAE, 0x84));
        painter.Line = 2;
        foreach (var x in (float[])[277, 484]) painter.Stroke($"{x},60 {x},390", 8, new(0xE8, 0xB8, 0x90), null, _ => 1);
        Box(50, 388, 660, 16, "#FFF7EC", 3);
    }

    private void Shelves()
    {
        string[] cups = ["#FF9DB2", "#8DE3CF", "#FFD46B", "#8FD3FA", "#BBA6F6"];
        foreach (var y in (float[])[150, 234])
        {
            Box(790, y, 440, 12, "#DFA67C", 3);
            for (var i = 0; i < 11; i++)
                if (i % 4 == 3) Box(806 + i * 38, y - 46, 24, 46, "#FFF3E0", 4);
                else Shape($"{804 + i * 38},{y - 24}! {832 + i * 38},{y - 24}! {827 + i * 38},{y}! {809 + i * 38},{y}!", cups[i * 3 % 5], 4);
        }
    }

    private void Cakes()
    {
        foreach (var (x, color) in ((float, string)[])[(830, "#FFC4D2"), (940, "#FFF0CC"), (1050, "#D9C6A8"), (1160, "#CFF0E2")])
        {
            Shape($"{x - 38},312 {x},304 {x + 38},312 {x},318", "#FFFFFF", 2);
            Shape($"{x - 28},278! {x + 28},278! {x + 28},308 {x},313 {x - 28},308", color, 6);
            Shape($"{x - 30},276 {x},268 {x + 30},276 {x + 28},288! {x + 14},284 {x},292! {x - 14},284 {x - 28},288!", "#FFFDF8", 3);
            painter.Glow(x, 268, 9, 9, new(0xFF, 0x6F, 0x86));
        }
    }

    private void Table(float x)
    {
        Box(x - 7, 470, 14, 130, "#C99572", 3);
        Shape($"{x - 130},462 {x},446 {x + 130},462 {x},480", "#FFF7EC", 5);
        foreach (var side in (float[])[-52, 46]) Shape($"{x + side - 17},432! {x + side + 17},432! {x + side + 12},456 {x + side - 12},456", "#FFB3C4", 4);
    }

    private void Lamp(float x, float y)
    {
        painter.Stroke($"{x},-60 {x},{y - 30}", 3, new(0xB9, 0x86, 0x64), null, _ => 1);
        painter.Glow(x, y + 20, 150, 120, new(0xFF, 0xF0, 0xB8, 190));
        Shape($"{x - 9},{y - 34}! {x + 9},{y - 34}! {x + 42},{y + 8}! {x},{y + 16} {x - 42},{y + 8}!", "#FFD98A", 6);
    }
}
