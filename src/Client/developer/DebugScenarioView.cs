using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Plays a script that was copied out of a table. Each line is a command: its name and its parameters, separated by commas. This view stays open
/// below the story, so that the script can be changed and played again.
/// </summary>
public sealed partial class DebugScenarioView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private StandardInputField? titleInput, chapterInput, scenarioNoInput;
    [FromScene] private StandardText buildDateText = null!, scriptText = null!;
    private string csvText = "";

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        buildDateText.Text = Bootstrap.GetBuildDateTime().ToString(CultureInfo.CurrentCulture);
        yield break;
    }

    /// <summary>Reads the script from the clipboard.</summary>
    public void OnInputClicked() => PasteCsv(Game.Input.Clipboard.Text);

    public void PasteCsv(string text)
    {
        csvText = text;
        scriptText.Text = $"{ReadScript(text).CommandList.Count} commands";
    }

    public void OnPlayScenario() => ViewService.Instance.AddView(new ScenarioView.Context
    {
        ScenarioPlayStruct = ReadScript(csvText),
        ScenarioInfo = new() { Title = titleInput?.Text ?? "", ChapterNo = NumberIn(chapterInput), ScenarioNo = NumberIn(scenarioNoInput) },
    });

    /// <summary>
    /// Reads a script. Ignores empty lines and lines that start with #. A field in quotes may contain commas, and quotes that are written twice.
    /// </summary>
    public static ScenarioPlayStruct ReadScript(string text) => new("0")
    {
        CommandList = new()
        {
            ListData = [.. from line in text.Split('\n', StringSplitOptions.TrimEntries)
                           where line.Length > 0 && line[0] != '#'
                           let fields = Field().Matches(line).Select(ValueOf).ToList()
                           select new ScenarioPlayCommandStruct { CommandName = fields[0], Parameters = fields[1..] }],
        },
    };

    private static string ValueOf(Match field) =>
        field.Groups["quoted"] is { Success: true } quoted ? quoted.Value.Replace("\"\"", "\"") : field.Groups["plain"].Value;

    private static int NumberIn(StandardInputField? input) =>
        int.TryParse(input?.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    [GeneratedRegex("(?:^|,)(?:\"(?<quoted>(?:[^\"]|\"\")*)\"(?=,|$)|(?<plain>[^,]*))")]
    private static partial Regex Field();

    public sealed class Context : TivaneViewContext;
}
