using System.Text;
using System.Text.RegularExpressions;

namespace Tivane.Engine;

/// <summary>
/// Finds the actual mistake in a file that isn't valid XML. The XML parser reports the position where it fails, which is often far behind the missing
/// character; this class looks for the mistake itself, such as an unclosed tag or quotation mark.
/// </summary>
internal sealed partial class XmlMistakeFinder
{
    private readonly string text;

    /// <summary>Start tags for which no end tag has been found yet.</summary>
    private readonly Stack<Tag> open = [];

    /// <summary>The first element that was probably closed by the end tag of an outer element, because its own is missing.</summary>
    private Tag? misplaced;
    private int at;

    /// <summary>Whether the outermost element has ended.</summary>
    private bool isOver;

    private XmlMistakeFinder(string text) => this.text = text;

    public static (int Line, string Message)? Find(byte[] bytes)
    {
        using var reader = new StreamReader(new MemoryStream(bytes), new UTF8Encoding(false, throwOnInvalidBytes: true));
        try
        {
            return new XmlMistakeFinder(reader.ReadToEnd()).Find();
        }
        catch (DecoderFallbackException)
        {
            // In a file of another encoding the lines are the same, as line breaks are ASCII. The first line with an invalid character is reported.
            var line = Encoding.UTF8.GetString(bytes).Split('\n').TakeWhile(line => !line.Contains('\uFFFD')).Count() + 1;
            return (line, "this is no UTF-8 text; save the file as UTF-8");
        }
    }

    private (int Line, string Message)? Find()
    {
        if (string.IsNullOrWhiteSpace(text)) return (1, "the file is empty");
        try
        {
            while (at < text.Length) ReadNext();
            if (open.Count > 0) throw Unclosed(misplaced ?? open.Peek());
            return null;
        }
        catch (Mistake mistake)
        {
            return (text.AsSpan(0, Math.Min(mistake.At, text.Length)).Count('\n') + 1, mistake.Message);
        }
    }

    private void ReadNext()
    {
        var next = text.IndexOf('<', at);
        if (next < 0) next = text.Length;
        CheckText(at, next);
        if (open.Count == 0 && NextNonBlank(at) is var outside && outside < next)
            throw new Mistake(outside, "a file is one element with all else inside; delete the text around it");
        at = next;
        if (at == text.Length) return;
        if (Starts("<!--")) Skip("-->", "the remark that begins here has no end; write -->");
        else if (Starts("<![CDATA[")) Skip("]]>", "the text that begins here has no end; write ]]>");
        else if (Starts("<?")) ReadDeclaration();
        else if (Starts("</")) ReadEnd();
        else ReadStart();
    }

    private void CheckText(int from, int to)
    {
        for (var i = from; i < to; i++)
        {
            if (text[i] < ' ' && !char.IsWhiteSpace(text[i])) throw new Mistake(i, $"an invisible sign, number {(int)text[i]}, stands in this line; delete it");
            if (text[i] == '&' && !Entity().IsMatch(text.AsSpan(i, Math.Min(12, to - i)))) throw new Mistake(i, "write &amp; for &");
        }
    }

    private void ReadDeclaration()
    {
        var start = at;
        Skip("?>", "<? has no end; write ?>");
        if (start > 0) throw new Mistake(start, "<?xml …?> stands at the very beginning of a file, or not at all");
        if (text[start..at] is var declaration && declaration.Contains("encoding") && !declaration.Contains("utf-8", StringComparison.OrdinalIgnoreCase))
            throw new Mistake(start, "save the file as UTF-8, and delete this first line");
    }

    private void ReadEnd()
    {
        var (start, name) = (at, Name().Match(text, at + 2).Value);
        at = NextNonBlank(start + 2 + name.Length);
        if (at == text.Length || text[at++] != '>') throw new Mistake(start, $"</{name} lacks its >");
        if (!open.TryPeek(out var top)) throw new Mistake(start, $"</{name}> ends nothing: the outermost element has ended before");
        if (top.Name != name)
            throw misplaced is not null ? Unclosed(misplaced)
                : open.Any(tag => tag.Name == name) ? Unclosed(top)
                : new Mistake(start, $"</{name}> ends nothing; what is open here is <{top.Name}> of line {LineOf(top.At)}");
        // If an inner end tag is missing, the end tag of an outer element of the same name closes the inner one instead. An end tag indented less
        // than its start tag reveals that.
        if (Margin(start) < Margin(top.At)) misplaced ??= top;
        open.Pop();
        isOver = open.Count == 0;
    }

    private void ReadStart()
    {
        var tag = new Tag(Name().Match(text, at + 1).Value, at);
        if (tag.Name.Length == 0) throw new Mistake(at, "write &lt; for <");
        if (isOver) throw new Mistake(at, $"a file is one element with all else inside; <{tag.Name}> stands behind its end");
        at += 1 + tag.Name.Length;
        var attributes = new HashSet<string>();
        while (true)
        {
            at = NextNonBlank(at);
            if (at == text.Length || text[at] == '<') throw new Mistake(tag.At, $"<{tag.Name} lacks its >");
            if (text[at] == '>') break;
            if (string.CompareOrdinal(text, at, "/>", 0, 2) == 0)
            {
                at += 2;
                isOver = open.Count == 0;
                return;
            }
            ReadAttribute(tag, attributes);
        }
        at++;
        open.Push(tag);
    }

    private void ReadAttribute(Tag tag, HashSet<string> attributes)
    {
        var (start, name) = (at, Name().Match(text, at).Value);
        if (name.Length == 0) throw new Mistake(at, $"'{text[at]}' has no place in <{tag.Name}>; it holds name=\"value\" pairs");
        if (!attributes.Add(name)) throw new Mistake(at, $"'{name}' stands twice in <{tag.Name}>");
        var quote = NextNonBlank(at + name.Length);
        if (quote < text.Length && text[quote] == '=') quote = NextNonBlank(quote + 1);
        if (quote == text.Length || text[quote] is not ('"' or '\''))
            throw new Mistake(start, $"write {name}=\"…\", with an equals sign and quotation marks");
        var end = text.IndexOf(text[quote], quote + 1);
        // If text follows the closing quotation mark directly, that mark is probably the opening one of the next attribute, and this attribute lacks
        // its own.
        if (end < 0 || end + 1 < text.Length && !char.IsWhiteSpace(text[end + 1]) && text[end + 1] is not ('/' or '>'))
            throw new Mistake(start, $"the value of '{name}' has no closing quotation mark, or one too many");
        if (text.IndexOf('<', quote, end - quote) is >= 0 and var less) throw new Mistake(less, $"write &lt; for < in '{name}'");
        CheckText(quote, end);
        at = end + 1;
    }

    private void Skip(string end, string missing)
    {
        var found = text.IndexOf(end, at + 2, StringComparison.Ordinal);
        if (found < 0) throw new Mistake(at, missing);
        if (end == "-->" && text.IndexOf("--", at + 4, found - at - 4, StringComparison.Ordinal) is >= 0 and var dashes)
            throw new Mistake(dashes, "a remark can't contain --; write one dash");
        at = found + end.Length;
    }

    private bool Starts(string sign) => string.CompareOrdinal(text, at, sign, 0, sign.Length) == 0;

    private int NextNonBlank(int from)
    {
        while (from < text.Length && char.IsWhiteSpace(text[from])) from++;
        return from;
    }

    private int LineOf(int place) => text.AsSpan(0, place).Count('\n') + 1;

    /// <summary>
    /// Indentation of a tag that begins its line, in characters. NaN for a tag in the middle of a line, so that comparisons with it are false.
    /// </summary>
    private double Margin(int tag)
    {
        var line = text.LastIndexOf('\n', tag) + 1;
        return string.IsNullOrWhiteSpace(text[line..tag]) ? tag - line : double.NaN;
    }

    private static Mistake Unclosed(Tag tag) => new(tag.At, $"<{tag.Name}> has no end; write </{tag.Name}> behind what it holds, or /> where it holds nothing");

    [GeneratedRegex(@"\G[\p{L}_][\w.:-]*")]
    private static partial Regex Name();

    [GeneratedRegex(@"^&(\w+|#\d+|#x[0-9a-fA-F]+);")]
    private static partial Regex Entity();

    private sealed record Tag(string Name, int At);

    private sealed class Mistake(int at, string message) : Exception(message)
    {
        public int At => at;
    }
}
