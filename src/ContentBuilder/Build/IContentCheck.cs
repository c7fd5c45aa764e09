namespace Tivane.ContentBuilder;

/// <summary>Looks for mistakes that only show when the game reads the content. It runs with every build, so it must be quick.</summary>
public interface IContentCheck
{
    /// <param name="texts">All text sources.</param>
    /// <param name="paths">All assets of the built content.</param>
    IEnumerable<Problem> Check(IReadOnlyList<SourceFile> texts, IReadOnlySet<string> paths);
}
