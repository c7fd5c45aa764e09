/*
 * Paints a fixed café interior, 1280 wide, from back to front: wall, window, shelves, awning,
 * floor, counter with cakes, tables and lamps. Draw calls a method for each group, and the order
 * decides what covers what. Cups, cakes, tables and lamps are each drawn relative to a given
 * position, so they can be repeated by adding a number to a list.
 */
using SkiaSharp;
using Tivane.Art.Drawing;
using Tivane.Art.Scenery;

namespace Tivane.Art.Stories;

/// <summary>Place of stories: a café by the sea.</summary>
public sealed class CoffeeHouse(SKCanvas canvas) : StoryPlace(canvas)
{
    /// <summary>
    /// The counter ends at 520 and the tables at about 632, both below this height, so that they
    /// stand on the boards instead of at the wall's foot.
    /// </summary>
    private const float Floor = 500;

    public override void Draw()
    {
        Sky.Fill(canvas, new(0, Backdrop.Top, 1280, Floor), new(0xFF, 0xEC, 0xDC), new(0xFF, 0xF5, 0xE8));
        Window();
        Shelves();
        // Each of the 18 strips is 72 wide and ends where the next begins. Together they reach
        // from -6 to 1290, so no end shows in the picture.
        for (var i = 0; i < 18; i++) Shape($"{i * 72 - 6},-130! {i * 72 + 66},-130! {i * 72 + 66},4 {i * 72 + 30},24 {i * 72 - 6},4", i % 2 == 0 ? "#FFFDF8" : "#FFB3C4", 6);
        Boards(Floor, "#E9BE98", "#FBDDBB", "#C6926C");
        // The counter runs on to 1300, beyond the right edge, which keeps its end out of sight.
        // The top overlaps the body by 4, so no gap shows.
        Shape("760,330! 1300,330! 1300,520! 772,520!", "#E9B48C", 8);
        Shape("744,312! 1300,312! 1300,334! 744,334!", "#FFF7EC", 4);
        for (var x = 790; x < 1280; x += 96) Box(x, 352, 78, 146, "#F5CBA4", 5);
        Cakes();
        foreach (var x in (float[])[200, 624]) Table(x);
        foreach (var x in (float[])[250, 620, 990]) Lamp(x, 104);
    }

    private void Window()
    {
        // The same outline serves twice: first to clip the view, then as the path of the frame.
        using var pane = Curve.Closed("70,60! 690,60! 690,390! 70,390!");
        using (painter.Inside(pane))
        {
            Sky.Fill(canvas, new(70, 60, 690, 390), new(0x9C, 0xDA, 0xFC), new(0xF4, 0xFC, 0xFF));
            Sky.Cloud(painter, 260, 250, 300, 5);
            Sky.Cloud(painter, 560, 210, 240, 8);
            Sky.Fill(canvas, new(70, 318, 690, 390), new(0x82, 0xDC, 0xF2), new(0x62, 0xC8, 0xEE));
            // The green glows are centred at 396, below the pane, so the clip leaves only their
            // upper parts, like bushes in front of the sea.
            for (var i = 0; i < 9; i++) painter.Glow(90 + i * 74, 396, 60, 40, new(0x9F, 0xDC, 0xA4));
        }
        painter.Line = 11;
        // The frame is drawn after the clip has ended, because half of its width lies outside the
        // pane.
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
            // Eleven places, 38 apart. Places 3 and 7 hold a jar, the others a cup. Everything is
            // measured upwards from y, the top of the board.
            for (var i = 0; i < 11; i++)
                if (i % 4 == 3) Box(806 + i * 38, y - 46, 24, 46, "#FFF3E0", 4);
                else
                {
                    // Steps of three through the five colours keep neighbours different: places 0,
                    // 1 and 2 take colours 0, 3 and 1.
                    var color = cups[i * 3 % 5];
                    // The handle precedes the cup, whose body then hides both of its ends.
                    painter.Stroke($"{827 + i * 38},{y - 18} {837 + i * 38},{y - 17} {835 + i * 38},{y - 8} {826 + i * 38},{y - 7}", 3.4f, Tone.Distant(color).Shade, null, static _ => 1);
                    Shape($"{802 + i * 38},{y - 22}! {829 + i * 38},{y - 22}! {828 + i * 38},{y - 7} {821 + i * 38},{y}! {810 + i * 38},{y}! {803 + i * 38},{y - 7}", color, 4);
                }
        }
    }

    private void Cakes()
    {
        // Each cake is built upwards from its plate: body, band of filling, dripping icing and
        // three berries, every part lying over the one before.
        foreach (var (x, color) in ((float, string)[])[(830, "#FFC4D2"), (940, "#FFF0CC"), (1050, "#D9C6A8"), (1160, "#CFF0E2")])
        {
            Oval(x, 311, 42, 5, "#FFFFFF");
            Box(x - 29, 274, 58, 35, color, 6);
            Box(x - 29, 290, 58, 5, "#FFFDF8", 0);
            Shape($"{x - 32},272 {x - 27},266 {x + 27},266 {x + 32},272 {x + 30},281 {x + 21},276! {x + 11},284 {x + 1},276! {x - 10},282 {x - 19},276! {x - 29},281", "#FFFDF8", 3);
            foreach (var berry in (float[])[-18, 0, 18]) Oval(x + berry, 263, 6, 6, "#FF5F7C");
        }
    }

    /// <summary>Draws a round table with two chairs, a cup and a slice of cake.</summary>
    private void Table(float x)
    {
        // The chairs are given as distances from the middle of the table, and side mirrors them.
        // They reach 202 to either side, so the tables at 200 and 624 leave 20 between their
        // chairs.
        foreach (var side in (float[])[-1, 1])
        {
            SKPoint Map(SKPoint p) => new(x + p.X * side, p.Y);
            foreach (var leg in (string[])["126,530! 134,530! 138,628! 131,628!", "186,530! 194,530! 202,628! 195,628!"]) Shape(leg, "#C99572", 2, Map);
            Shape("184,392! 194,392! 196,532! 186,532!", "#C99572", 2, Map);
            Shape("180,384! 198,384! 202,398 200,446 196,456! 182,456! 180,446 178,398", "#FFB3C4", 4, Map);
            Shape("118,520! 196,520! 200,526 196,534! 118,534! 114,526", "#FFB3C4", 3, Map);
        }
        Box(x - 7, 480, 14, 150, "#C99572", 3);
        Oval(x, 632, 50, 10, "#C99572");
        // The darker oval lies 7 below the light one, and the strip that remains visible looks
        // like the thickness of the table top.
        Oval(x, 482, 112, 17, "#E3B792");
        Oval(x, 475, 112, 17, "#FFF7EC");
        Oval(x - 44, 473, 30, 6, "#FFFFFF");
        painter.Stroke($"{x - 28},446 {x - 14},448 {x - 16},460 {x - 30},463", 5, new(0x8F, 0xD3, 0xFA), null, static _ => 1);
        Shape($"{x - 63},438! {x - 27},438! {x - 30},460 {x - 38},471! {x - 52},471! {x - 60},460", "#8FD3FA", 4);
        Oval(x - 45, 438, 18, 4, "#A8704E");
        Oval(x + 44, 474, 34, 6, "#FFFFFF");
        Shape($"{x + 22},446! {x + 66},440! {x + 66},470! {x + 22},472!", "#FFE7B8", 3);
        painter.Stroke($"{x + 23},459 {x + 65},455", 4, new(0xFF, 0x9D, 0xB2), null, static _ => 1);
        Shape($"{x + 20},447! {x + 64},434! {x + 68},441! {x + 68},447! {x + 20},453!", "#FFFDF8", 2);
        painter.Glow(x + 56, 432, 7, 7, new(0xFF, 0x5F, 0x7C));
    }

    private void Oval(float x, float y, float width, float height, string color)
    {
        using var oval = Ornament.Oval(x, y, width, height);
        painter.Shape(oval, Tone.Distant(color), 3);
    }

    /// <summary>
    /// The shade hangs around y: for 104, the cord ends at 74 and the shade begins at 70, so they
    /// overlap. The glow is drawn first and shines from behind the shade.
    /// </summary>
    private void Lamp(float x, float y)
    {
        painter.Stroke($"{x},-130 {x},{y - 30}", 3, new(0xB9, 0x86, 0x64), null, _ => 1);
        painter.Glow(x, y + 20, 150, 120, new(0xFF, 0xF0, 0xB8, 190));
        Shape($"{x - 9},{y - 34}! {x + 9},{y - 34}! {x + 42},{y + 8}! {x},{y + 16} {x - 42},{y + 8}!", "#FFD98A", 6);
    }
}
