using System.Text.RegularExpressions;

namespace Tivane.Tests.Scenes;

/// <summary>Developers copy code from the pages in docs/, so it has to equal the code in the source files.</summary>
public sealed partial class DocumentationTests
{
    private static string Project => Path.Combine(AppContext.BaseDirectory, "../../../..");

    [Fact]
    public void Code_in_the_documentation_equals_the_files_that_it_names()
    {
        // The examples in adding.md are new content, which isn't in any file yet. ForgottenTests checks them.
        var pages = Directory.GetFiles(Path.Combine(Project, "docs"), "*.md").Where(static page => Path.GetFileName(page) != "adding.md");
        List<Match> blocks = [.. pages.SelectMany(static page => NamedBlock().Matches(File.ReadAllText(page)))];
        Assert.NotEmpty(blocks);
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
