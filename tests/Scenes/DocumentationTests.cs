using System.Text;
using System.Text.RegularExpressions;
using Tivane.Art.Catalogue;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Scenes;

/// <summary>Whoever writes a first screen copies the example, so it has to work.</summary>
public sealed class DocumentationTests
{
    [Fact]
    public void The_example_has_no_mistake()
    {
        SceneTypes.Register(typeof(ExampleView).Assembly);
        var page = File.ReadAllText(Path.Combine(Project, "docs/scenes.md"));
        SourceFile[] files = [.. Regex.Matches(page, "```xml\n<!-- (\\S+) -->\n(.*?)```", RegexOptions.Singleline)
            .Select(block => new SourceFile(block.Groups[1].Value, block.Groups[1].Value, Encoding.UTF8.GetBytes(block.Groups[2].Value)))];
        Assert.Equal(3, files.Length);
        files = [.. files, .. SourceFile.In(Path.Combine(Project, "content")).Where(source => source.Path.StartsWith("Tivane/Common/Prefab/") || source.Path.Contains("/Text/"))];
        Assert.Empty(new SceneCheck().Check(files, files.Select(file => file.Path).Concat(Picture.All.Select(picture => picture.Path)).ToHashSet()));
    }

    private static string Project => Path.Combine(AppContext.BaseDirectory, "../../../..");

    private sealed class ExampleView : TivaneViewBase
    {
        [FromScene] private SceneObject? list;
        [FromScene] private Template? row;

        private void OnOpen(int page) => Assert.NotEqual(0, page);

        private void OnBack() { }

        private void OnAdd() => row!.Create(list!);
    }
}
