using System.Globalization;
using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Tivane;

/// <summary>
/// Parses the small part of HTML that the game's own pages use: h1 to h3, p, ul, ol, li, br, b, strong, a and img. Other block elements, such as div,
/// are read as paragraphs. Of all other elements only the content is read, but scripts, styles and the title are left out completely.
/// </summary>
public sealed partial class PageReader
{
    private const string LinkColor = "<color=2E8FD6>", LinkEnd = "</color>";

    /// <summary>
    /// Inserted after each &lt; in the page's text, so that the label doesn't read it as the beginning of a tag. The inserted tags have no effect of
    /// their own.
    /// </summary>
    private const string TagBreaker = "<size=100%></size>";

    private readonly List<PageBlock> blocks = [];
    private readonly StringBuilder text = new();
    private readonly List<PageLink> links = [];

    /// <summary>
    /// The lists that are open at the current position: for each the number of the next item, or 0 if it has bullets instead of numbers.
    /// </summary>
    private readonly Stack<int> lists = [];

    // The block that is being read: its kind, the bullet or number of a list item, and the address and first character of an open link.
    private PageBlockKind kind = PageBlockKind.Paragraph;
    private string mark = "";
    private string? link;
    private int linkStart;
    private int boldDepth;

    /// <summary>The length of the current block's text, not counting tags.</summary>
    private int count;

    /// <summary>Whether a space belongs before the next character of the text.</summary>
    private bool isSpaceDue;

    private PageReader() { }

    public static IReadOnlyList<PageBlock> Read(string html)
    {
        var reader = new PageReader();
        var next = 0;
        foreach (Match part in Tags().Matches(html))
        {
            reader.Add(html[next..part.Index]);
            next = part.Index + part.Length;
            if (part.Groups["name"].Success) reader.ReadTag(part);
        }
        reader.Add(html[next..]);
        reader.End();
        return reader.blocks;
    }

    /// <summary>Matches comments, tags, and whole elements that have no visible text (scripts, styles and the title).</summary>
    [GeneratedRegex("""<!--.*?-->|<!.*?>|<(?<skipped>script|style|title)\b.*?</\k<skipped>\s*>|<(?<end>/?)(?<name>[a-z][a-z0-9]*)(?<rest>(?:"[^"]*"|'[^']*'|[^'">])*)>""",
        RegexOptions.IgnoreCase | RegexOptions.Singleline | RegexOptions.ExplicitCapture, matchTimeoutMilliseconds: 1000)]
    private static partial Regex Tags();

    [GeneratedRegex("""(?<name>[a-z-]+)\s*=\s*(?:"(?<value>[^"]*)"|'(?<value>[^']*)'|(?<value>[^\s"'>]+))""",
        RegexOptions.IgnoreCase | RegexOptions.ExplicitCapture, matchTimeoutMilliseconds: 1000)]
    private static partial Regex Attributes();

    private static string AttributeOf(Match tag, string name)
    {
        foreach (Match attribute in Attributes().Matches(tag.Groups["rest"].Value))
            if (attribute.Groups["name"].Value.Equals(name, StringComparison.OrdinalIgnoreCase)) return WebUtility.HtmlDecode(attribute.Groups["value"].Value);
        return "";
    }

    private void ReadTag(Match tag)
    {
        var begins = tag.Groups["end"].Length == 0;
        switch (tag.Groups["name"].Value.ToLowerInvariant())
        {
            case "h1": Begin(begins ? PageBlockKind.Title : PageBlockKind.Paragraph); break;
            case "h2" or "h3": Begin(begins ? PageBlockKind.Heading : PageBlockKind.Paragraph); break;
            case "p" or "div" or "section" or "main" or "body" or "header" or "footer" or "table"
                or "tr": Begin(lists.Count > 0 && begins ? kind : PageBlockKind.Paragraph); break;
            case "ul" or "ol": ReadList(begins, isOrdered: tag.Groups["name"].Value is "ol" or "OL"); break;
            case "li": BeginItem(begins); break;
            case "br": BreakLine(); break;
            case "b" or "strong": SetBold(begins); break;
            case "a": SetLink(begins ? AttributeOf(tag, "href") : ""); break;
            case "img": AddPicture(AttributeOf(tag, "src")); break;
        }
    }

    private void ReadList(bool begins, bool isOrdered)
    {
        Begin(PageBlockKind.Paragraph);
        if (begins) lists.Push(isOrdered ? 1 : 0);
        else lists.TryPop(out _);
    }

    private void BeginItem(bool begins)
    {
        Begin(begins ? PageBlockKind.Item : PageBlockKind.Paragraph);
        if (!begins) return;
        mark = "•";
        if (!lists.TryPop(out var number)) return;
        if (number > 0) mark = string.Create(CultureInfo.InvariantCulture, $"{number++}.");
        lists.Push(number);
    }

    private void AddPicture(string source)
    {
        var outer = kind;
        Begin(PageBlockKind.Picture);
        if (source.Length > 0) blocks.Add(new(PageBlockKind.Picture, "", [], source));
        kind = outer;
    }

    private void Begin(PageBlockKind next)
    {
        End();
        kind = next;
    }

    /// <summary>Ends the current block and stores it. Bold text and links end with it.</summary>
    private void End()
    {
        SetLink("");
        while (boldDepth > 0) SetBold(false);
        if (count > 0) blocks.Add(new(kind, text.ToString(), [.. links], mark));
        text.Clear();
        links.Clear();
        (count, isSpaceDue, mark) = (0, false, "");
    }

    private void SetBold(bool begins)
    {
        if (!begins && boldDepth == 0) return;
        boldDepth += begins ? 1 : -1;
        AddSpace();
        text.Append(begins ? "<b>" : "</b>");
    }

    private void SetLink(string target)
    {
        if (link is not null)
        {
            text.Append(LinkEnd);
            links.Add(new(linkStart, count, link));
            link = null;
        }
        if (target.Length == 0) return;
        AddSpace();
        text.Append(LinkColor);
        (link, linkStart) = (target, count);
    }

    private void BreakLine()
    {
        if (count == 0) return;
        text.Append('\n');
        count++;
        isSpaceDue = false;
    }

    private void AddSpace()
    {
        if (!isSpaceDue) return;
        isSpaceDue = false;
        text.Append(' ');
        count++;
    }

    /// <summary>Adds text from the file. A sequence of spaces and line breaks becomes a single space between words.</summary>
    private void Add(string written)
    {
        foreach (var letter in WebUtility.HtmlDecode(written))
        {
            if (letter is ' ' or '\n' or '\r' or '\t')
            {
                isSpaceDue = count > 0 && text[^1] != '\n';
                continue;
            }
            AddSpace();
            text.Append(letter);
            if (letter == '<') text.Append(TagBreaker);
            // Two surrogates form one character, so only the first of them is counted.
            if (!char.IsLowSurrogate(letter)) count++;
        }
    }
}
