using System.Text.RegularExpressions;

namespace Tivane.Tests.Scenes;

/// <summary>Whoever writes a first screen copies what the page shows, so it has to be what works.</summary>
public sealed partial class DocumentationTests
{
    private static string Project => Path.Combine(AppContext.BaseDirectory, "../../../..");

    [Fact]
    public void The_code_on_the_page_is_that_of_the_files_it_names()
    {
        var blocks = NamedBlock().Matches(File.ReadAllText(Path.Combine(Project, "docs/scenes.md")));
        Assert.Equal(14, blocks.Count);
        foreach (Match block in blocks)
        {
            var file = block.Groups["file"].Value;
            var lines = LinesOf(File.ReadAllText(Path.Combine(Project, file)));
            var (next, isLeap) = (0, true);
            foreach (var shown in LinesOf(block.Groups["code"].Value))
            {
                if (shown != "…")
                {
                    var found = Array.IndexOf(lines, shown, next);
                    Assert.True(found == next || isLeap && found >= 0, $"{file} has something else in this place: {shown}");
                    next = found + 1;
                }
                isLeap = shown == "…";
            }
        }
    }

    private static string[] LinesOf(string text) => text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex(@"```\w*\n(<!--|//|#) (?<file>\w+/\S+\.\w+)( -->)?\n(?<code>.*?)```", RegexOptions.Singleline)]
    private static partial Regex NamedBlock();
}
