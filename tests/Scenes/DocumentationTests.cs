using System.Text.RegularExpressions;

namespace Tivane.Tests.Scenes;

/// <summary>Whoever writes something new copies what the pages show, so it has to be what works.</summary>
public sealed partial class DocumentationTests
{
    private static string Project => Path.Combine(AppContext.BaseDirectory, "../../../..");

    [Fact]
    public void The_code_on_the_pages_is_that_of_the_files_it_names()
    {
        // What stands in adding.md is to be added: ForgottenTests does so.
        var pages = Directory.GetFiles(Path.Combine(Project, "docs"), "*.md").Where(static page => Path.GetFileName(page) != "adding.md");
        List<Match> blocks = [.. pages.SelectMany(static page => NamedBlock().Matches(File.ReadAllText(page)))];
        Assert.Equal(18, blocks.Count);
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
