using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>A mistake in one line of a story. The message also says how to correct it.</summary>
internal sealed class StoryMistake(string message) : Exception(message)
{
    /// <summary>Creates the error for an unknown name. It suggests a similar name or lists all possible ones.</summary>
    public static StoryMistake Unknown(string what, string typed, IEnumerable<string> names) =>
        names.ToArray() is { Length: > 0 } all
            ? new($"There is no {what} '{typed}'{NearestName.HintOr($". There are: {string.Join(", ", all)}.", typed, all)}")
            : new($"There is no {what} '{typed}'.");
}
