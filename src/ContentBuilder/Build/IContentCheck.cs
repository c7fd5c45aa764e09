namespace Tivane.ContentBuilder;

/// <summary>
/// Finds mistakes that would otherwise only appear when the game loads the content. Every build after a change runs all checks, so they have to be
/// fast.
/// </summary>
public interface IContentCheck
{
    /// <param name="texts">All source files that contain text.</param>
    /// <param name="paths">Paths of all assets in the built content.</param>
    IEnumerable<Problem> Check(IReadOnlyList<SourceFile> texts, IReadOnlySet<string> paths);
}
