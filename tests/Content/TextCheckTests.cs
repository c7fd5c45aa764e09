using System.Text;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class TextCheckTests
{
    private readonly Dictionary<string, string> files = new()
    {
        ["Shop/Text/Shop.json"] = """{"Texts":[{"Key":"Shop001","Value":"Welcome!"}]}""",
        ["Shop/Sums.json"] = "[1, 2]",
    };

    [Fact]
    public void A_scene_can_only_name_texts_that_there_are()
    {
        files["Shop/Shop.scene"] = """
            <Scene><Object name="Shop"><Canvas />
              <StandardText textId="Shop001" /><StandardText textId="" />
              <StandardText textId="Shpo001" />
              <StandardText textId="Unwritten" />
            </Object></Scene>
            """;
        Assert.Equal([
            "content/Shop/Shop.scene(3): there is no text 'Shpo001'; did you mean 'Shop001'?",
            "content/Shop/Shop.scene(4): there is no text 'Unwritten'; write it into a file in a folder named Text",
        ], Check(new SceneCheck()));
    }

    [Fact]
    public void Each_id_has_one_text()
    {
        files["Shop/Text/More.json"] = "{\"Texts\":[\n{\"Key\":\"Sale\"},\n{\"Key\":\"Sale\"},\n{\"Key\":\"Shop001\",\"Value\":\"Sale\"}]}";
        files["Shop/Text/Torn.json"] = "{\"Texts\":[\n{\"Key\":\"Sale\",}\n]}";
        Assert.Equal([
            "content/Shop/Text/More.json(3): there is a text 'Sale' already, in content/Shop/Text/More.json(2); rename one of them",
            "content/Shop/Text/More.json(4): there is a text 'Shop001' already, in content/Shop/Text/Shop.json(1); rename one of them",
            "content/Shop/Text/Torn.json(2): this is no list of texts; write { \"Texts\": [ { \"Key\": \"Shop001\", \"Value\": \"Welcome!\" }, … ] }",
        ], Check(new TextCheck()).Order());
    }

    private List<string> Check(IContentCheck check) => [.. check
        .Check([.. files.Select(file => new SourceFile(file.Key, "content/" + file.Key, Encoding.UTF8.GetBytes(file.Value)))], files.Keys.ToHashSet())
        .Select(problem => problem.ToString())];
}
