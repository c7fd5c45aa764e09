using SkiaSharp;

namespace Tivane.Art.Rendering;

/// <summary>
/// Arranges rectangles on a page from the top down. The lower edge of the occupied area is stored as a row of steps, and each rectangle is placed on
/// those steps where it lies highest.
/// </summary>
public sealed class Packer
{
    private readonly int width;
    private readonly List<Step> steps;

    public Packer(int width) => (this.width, steps) = (width, [new(0, 0, width)]);

    private readonly record struct Step(int X, int Y, int Width);

    /// <summary>Height of the occupied part of the page, in pixels.</summary>
    public int Height { get; private set; }

    /// <summary>
    /// Returns a page size and a position for each rectangle, in the order of the given sizes, or null if they don't fit on the largest page. Of the
    /// pages that waste little space, the widest is chosen: pictures of equal size, which are often similar, lie side by side there. Their pixels are
    /// then close together in the file, which compresses better.
    /// </summary>
    public static (SKSizeI Page, SKPointI[] Places)? Pack(IReadOnlyList<SKSizeI> sizes, int largest)
    {
        const float littleWaste = 1.06f;
        // The tallest rectangles are placed first, so that the lower ones fill the gaps beside them.
        var order = Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width).ToArray();
        var pages = new List<(SKSizeI Size, SKPointI[] Places)>();
        for (var width = 128; width <= largest; width += width / 2 / 64 * 64)
        {
            if (sizes.Any(size => size.Width > width)) continue;
            var packer = new Packer(width);
            var places = new SKPointI[sizes.Count];
            foreach (var i in order) places[i] = packer.Place(sizes[i]);
            if (packer.Height <= largest) pages.Add((new(width, packer.Height), places));
        }
        if (pages.Count == 0) return null;
        var least = pages.Min(static page => Area(page.Size));
        return pages.Last(page => Area(page.Size) <= least * littleWaste);

        static long Area(SKSizeI size) => (long)size.Width * size.Height;
    }

    /// <summary>Places a rectangle, which must not be wider than the page, and returns the position of its upper left corner.</summary>
    public SKPointI Place(SKSizeI size)
    {
        var (at, y) = (0, int.MaxValue);
        for (var i = 0; i < steps.Count && steps[i].X + size.Width <= width; i++)
        {
            var top = TopOver(i, size.Width);
            if (top < y) (at, y) = (i, top);
        }
        var x = steps[at].X;
        Cover(at, new(x, y + size.Height, size.Width));
        Height = Math.Max(Height, y + size.Height);
        return new(x, y);
    }

    private int TopOver(int step, int wide)
    {
        var top = 0;
        for (; wide > 0; step++)
        {
            top = Math.Max(top, steps[step].Y);
            wide -= steps[step].Width;
        }
        return top;
    }

    private void Cover(int at, Step added)
    {
        var right = added.X + added.Width;
        while (at < steps.Count && steps[at].X + steps[at].Width <= right) steps.RemoveAt(at);
        if (at < steps.Count) steps[at] = new(right, steps[at].Y, steps[at].X + steps[at].Width - right);
        steps.Insert(at, added);
    }
}
