/*
 * Runs the content checks over a small content folder held in memory and compares the problems
 * they report, down to path and line number. The dictionary of files starts with one valid text
 * file and one JSON file outside any Text folder; a test adds an entry and then calls Check, which
 * turns the whole dictionary into source files. xUnit creates a new instance for each test case,
 * so an added entry can't leak into another test.
 */
using System.Text;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class TextCheckTests
{
    /// <summary>
    /// Shop/Sums.json is JSON but no list of texts. It stays in each run to prove that the checks
    /// ignore files outside a Text folder.
    /// </summary>
    private readonly Dictionary<string, string> files = new()
    {
        ["Shop/Text/Shop.json"] = """{"Texts":[{"Key":"Shop001","Value":"Welcome!"}]}""",
        ["Shop/Sums.json"] = "[1, 2]",
    };

    [Fact]
    public void A_scene_with_an_unknown_text_id_is_reported()
    {
        // The third and fourth lines of this scene hold the unknown ids, which gives the (3) and
        // (4) expected below. The empty textId on the second line must not be reported.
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
    public void Duplicate_text_ids_and_invalid_text_files_are_reported()
    {
        files["Shop/Text/More.json"] = "{\"Texts\":[\n{\"Key\":\"Sale\"},\n{\"Key\":\"Sale\"},\n{\"Key\":\"Shop001\",\"Value\":\"Sale\"}]}";
        files["Shop/Text/Torn.json"] = "{\"Texts\":[\n{\"Key\":\"Sale\",}\n]}";
        // The problems are sorted first, so the expected ones must be in sorted order too. The
        // last one ends with the JSON parser's own words, so a parser that words it differently
        // breaks this test.
        Assert.Equal([
            "content/Shop/Text/More.json(3): there is a text 'Sale' already, in content/Shop/Text/More.json(2); rename one of them",
            "content/Shop/Text/More.json(4): there is a text 'Shop001' already, in content/Shop/Text/Shop.json(1); rename one of them",
            "content/Shop/Text/Torn.json(2): this is no list of texts like { \"Texts\": [ { \"Key\": \"Shop001\", \"Value\": \"Welcome!\" }, … ] }: The JSON object contains a trailing comma at the end which is not supported in this mode. Change the reader options.",
        ], Check(new TextCheck()).Order());
    }

    [Theory]
    [InlineData("{\n\"Txets\": [] }", 2)]
    [InlineData("{\n}", 2)]
    [InlineData("{ \"Texts\": [\n{ \"Kye\": \"Sale\" } ] }", 2)]
    [InlineData("{ \"Texts\": [\n{ \"Key\": null } ] }", 2)]
    [InlineData("[]", 1)]
    public void A_text_file_with_a_missing_or_misspelled_field_is_reported(string text, int line)
    {
        files["Shop/Text/More.json"] = text;
        Assert.StartsWith($"content/Shop/Text/More.json({line}): this is no list of texts like {{ \"Texts\": [", Assert.Single(Check(new TextCheck())));
    }

    [Fact]
    public void Texts_with_invalid_placeholders_are_reported()
    {
        // D, whose only braces are {x}, must not be reported: Assert.Collection fails unless there
        // are exactly three problems.
        files["Shop/Text/Counts.json"] = "{\"Texts\":[\n{\"Key\":\"A\",\"Value\":\"{0:#,0} {0:song|songs} {left}\"},\n{\"Key\":\"B\",\"Value\":\"{0} {0:song|songs}, {1:Free} {x\"},\n{\"Key\":\"C\",\"Value\":\"{0:one|two|many}\"},\n{\"Key\":\"D\",\"Value\":\"{x}\"}]}";
        Assert.Collection(Check(new TextCheck()).Order(),
            static problem => Assert.StartsWith("content/Shop/Text/Counts.json(2): the text 'A' can't be filled", problem),
            static problem => Assert.StartsWith("content/Shop/Text/Counts.json(3): the text 'B' can't be filled", problem),
            static problem => Assert.Contains("(4): the text 'C' can't be filled: 'one|two|many' should be", problem));
    }

    private List<string> Check(IContentCheck check) => [.. check
        .Check([.. files.Select(file => new SourceFile(file.Key, "content/" + file.Key, Encoding.UTF8.GetBytes(file.Value)))], files.Keys.ToHashSet())
        .Select(problem => problem.ToString())];
}
