using System.Globalization;

namespace Tivane.Engine;

internal enum TextTagKind : byte
{
    Color,
    Alpha,
    Size,
    Bold,
    LineBreak,
    Less,
}

/// <summary>
/// A tag in a text. <c>&lt;color=FF7896&gt;</c>, <c>&lt;alpha=0.5&gt;</c>, <c>&lt;size=30&gt;</c> or <c>&lt;size=120%&gt;</c>, and <c>&lt;b&gt;</c>
/// apply until their closing tag, such as <c>&lt;/color&gt;</c>. <c>&lt;br&gt;</c> starts a new line, and <c>&lt;lt&gt;</c> is the character &lt;.
/// </summary>
/// <param name="Number">The alpha or the font size of the tag. A negative size is relative to the text's own: -1.2 stands for 120%.</param>
internal readonly record struct TextTag(TextTagKind Kind, bool Closes, Color Color = default, float Number = 0)
{
    /// <summary>Reads the tag at the start of a text. Returns false for unknown tags and for wrong values, which are then shown as text.</summary>
    public static bool TryRead(ReadOnlySpan<char> text, out TextTag tag, out int length)
    {
        tag = default;
        length = text.IndexOf('>') + 1;
        if (length == 0 || text[0] != '<') return false;
        var name = text[1..(length - 1)];
        var closes = name.StartsWith("/");
        if (closes) name = name[1..];
        var equals = name.IndexOf('=');
        var value = equals < 0 ? default : name[(equals + 1)..].Trim("\" ");
        if (equals >= 0) name = name[..equals];
        if (KindOf(name) is not { } kind) return false;
        if (closes) tag = new(kind, true);
        else if (!TryRead(kind, value, out tag)) return false;
        return closes ? value.IsEmpty && kind is not (TextTagKind.LineBreak or TextTagKind.Less) : true;
    }

    private static TextTagKind? KindOf(ReadOnlySpan<char> name) => name switch
    {
        "color" => TextTagKind.Color,
        "alpha" => TextTagKind.Alpha,
        "size" => TextTagKind.Size,
        "b" => TextTagKind.Bold,
        "br" => TextTagKind.LineBreak,
        "lt" => TextTagKind.Less,
        _ => null,
    };

    private static bool TryRead(TextTagKind kind, ReadOnlySpan<char> value, out TextTag tag)
    {
        tag = new(kind, false);
        if (kind is TextTagKind.Bold or TextTagKind.LineBreak or TextTagKind.Less) return value.IsEmpty;
        if (kind == TextTagKind.Color)
        {
            var isColor = Color.TryParse(value, out var color);
            tag = tag with { Color = color };
            return isColor;
        }
        var isShare = kind == TextTagKind.Size && value.EndsWith("%");
        if (!float.TryParse(isShare ? value[..^1] : value, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var number)) return false;
        tag = tag with { Number = isShare ? -number / 100 : number };
        return kind == TextTagKind.Alpha ? number <= 1 : number > 0;
    }
}
