using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Position, size, anchors and scale of an object, read from its attributes in a file. Attributes of a template's instance replace those of the
/// template one by one.
/// </summary>
internal sealed class Placement
{
    public static readonly string[] Attributes = ["pos", "rot", "scale", "size", "anchor", "pivot", "inset"];

    private Vector3 position;
    private Vector3 angles;
    private Vector3 scale = Vector3.One;
    private Vector2 anchorMin = new(0.5f);
    private Vector2 anchorMax = new(0.5f);
    private Vector2? pivot;
    private Vector2 size;
    private Vector4 inset;

    private bool StretchesX => anchorMin.X != anchorMax.X;

    private bool StretchesY => anchorMin.Y != anchorMax.Y;

    public void Read(string attribute, string text)
    {
        switch (attribute)
        {
            case "pos": position = SceneValue.Parse<Vector3>(text); break;
            case "rot": angles = SceneValue.ParseAngles(text); break;
            case "scale": scale = ReadScale(text); break;
            case "size": size = SceneValue.Parse<Vector2>(text); break;
            case "pivot": pivot = SceneValue.Parse<Vector2>(text); break;
            case "inset": inset = ReadInset(text); break;
            case "anchor":
                ReadAnchor(text);
                // Returns to the default pivot for the new anchor. A file must therefore write its pivot attribute after the anchor.
                pivot = null;
                break;
        }
    }

    /// <summary>Returns an error message if the element's attributes contradict each other, otherwise null.</summary>
    public string? Contradiction(bool writesSize, bool writesInset)
    {
        // Two equal numbers may be a single one in the file, such as size="40". It is meant for the side that isn't stretched; Apply ignores the other.
        if (writesSize && (StretchesX && size.X != 0 || StretchesY && size.Y != 0) && size.X != size.Y)
            return $"a stretched side takes its length from the parent; write {(StretchesX ? 0 : size.X)} {(StretchesY ? 0 : size.Y)} as size and the margins as inset";
        if (writesInset && !StretchesX && !StretchesY) return "inset is for stretched sides; add anchor=\"stretch\", or write size and pos";
        return null;
    }

    public void Apply(Transform transform)
    {
        var at = pivot ?? new Vector2(StretchesX ? 0.5f : anchorMin.X, StretchesY ? 0.5f : anchorMin.Y);
        var (delta, offset) = (size, Vector2.Zero);
        if (StretchesX) (delta.X, offset.X) = Stretch(inset.X, inset.Z, at.X);
        if (StretchesY) (delta.Y, offset.Y) = Stretch(inset.Y, inset.W, at.Y);
        (transform.AnchorMin, transform.AnchorMax, transform.Pivot) = (anchorMin, anchorMax, at);
        transform.SizeDelta = delta;
        transform.Position = position + new Vector3(offset, 0);
        transform.Angles = angles;
        transform.Scale = scale;
    }

    /// <summary>Returns the size delta and the position of a stretched object along one axis, for these margins.</summary>
    private static (float Delta, float Offset) Stretch(float before, float after, float pivot) => (-before - after, before - (before + after) * pivot);

    public static Vector3 ReadScale(string text) => SceneValue.Numbers(text, "one number for all sides such as 1.2, or one for each", 1, 2, 3) switch
    {
        [var all] => new(all),
        [var x, var y] => new(x, y, 1),
        var n => new(n),
    };

    private static Vector4 ReadInset(string text) =>
        SceneValue.Numbers(text, "one margin for all sides, two (left and right, bottom and top) or four (left bottom right top)", 1, 2, 4) switch
        {
            [var all] => new(all),
            [var sides, var ends] => new(sides, ends, sides, ends),
            var n => new(n),
        };

    private void ReadAnchor(string text)
    {
        const string Expected = "words such as top, bottom left, center, stretch or stretch top, or four shares of the parent: left bottom right top";
        if (text.Length > 0 && (char.IsDigit(text[0]) || text[0] is '.' or '-'))
        {
            var shares = SceneValue.Numbers(text, Expected, 2, 4);
            (anchorMin, anchorMax) = (new(shares[0], shares[1]), new(shares[^2], shares[^1]));
            return;
        }
        var words = SceneValue.Split(text);
        if (words.Contains("left") && words.Contains("right") || words.Contains("top") && words.Contains("bottom"))
            throw SceneValue.Wrong(text, "one side; write stretch for both");
        // For an anchor, 'stretch' alone stretches width and height. With 'left' or 'right' only the height is stretched, with 'top', 'bottom' or
        // 'center' only the width.
        var isStretched = words.Contains("stretch");
        var x = isStretched ? new Vector2(0, 1) : new(0.5f);
        var y = x;
        foreach (var word in words)
            switch (word)
            {
                case "left": x = Vector2.Zero; break;
                case "right": x = Vector2.One; break;
                case "bottom": y = Vector2.Zero; break;
                case "top": y = Vector2.One; break;
                case "center" when isStretched: y = new(0.5f); break;
                case "center" or "stretch": break;
                default: throw SceneValue.Wrong(text, Expected);
            }
        (anchorMin, anchorMax) = (new(x.X, y.X), new(x.Y, y.Y));
    }
}
