namespace Tivane;

/// <summary>What stands below each other on a page.</summary>
public enum PageBlockKind
{
    Title = 0,
    Heading = 1,
    Paragraph = 2,
    Item = 3,
    Picture = 4,
}

/// <param name="Kind">How it looks.</param>
/// <param name="Text">With the tags of a <see cref="Label"/>.</param>
/// <param name="Links">In the order of the text.</param>
/// <param name="Mark">What an item begins with, such as "1."; the address of a picture.</param>
public sealed record PageBlock(PageBlockKind Kind, string Text, IReadOnlyList<PageLink> Links, string Mark = "");

/// <param name="First">The first character that leads there, counted without tags.</param>
/// <param name="End">The one after its last.</param>
/// <param name="Address">As the page writes it.</param>
public readonly record struct PageLink(int First, int End, string Address);
