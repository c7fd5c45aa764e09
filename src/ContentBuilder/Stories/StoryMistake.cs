using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>What is wrong with a line of a story, and how it is mended.</summary>
internal sealed class StoryMistake(string message) : Exception(message)
{
    /// <summary>Nothing is called so, but perhaps something like it.</summary>
    public static StoryMistake Unknown(string what, string typed, IEnumerable<string> names) =>
        names.ToArray() is { Length: > 0 } all
            ? new($"There is no {what} '{typed}'{NearestName.HintOr($". There are: {string.Join(", ", all)}.", typed, all)}")
            : new($"There is no {what} '{typed}'.");
}
