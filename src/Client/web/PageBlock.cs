namespace Tivane;

/// <summary>The kinds of blocks of which a web page consists. Blocks are shown one below the other.</summary>
public enum PageBlockKind
{
    Title = 0,
    Heading = 1,
    Paragraph = 2,
    Item = 3,
    Picture = 4,

    /// <summary>A message of the game itself. No page contains it.</summary>
    Notice = 5,
}

/// <param name="Kind">The kind of block. It determines the appearance.</param>
/// <param name="Text">The text, formatted with the tags of a <see cref="Label"/>.</param>
/// <param name="Links">The links in the text, in their order.</param>
/// <param name="Mark">The bullet or number of a list item, such as "1."; the address of a picture.</param>
public sealed record PageBlock(PageBlockKind Kind, string Text, IReadOnlyList<PageLink> Links, string Mark = "");

/// <param name="First">The index of the link's first character in the text, not counting tags.</param>
/// <param name="End">The index after the link's last character.</param>
/// <param name="Address">The address as written in the page. It may be relative.</param>
public readonly record struct PageLink(int First, int End, string Address);
