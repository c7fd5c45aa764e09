using QIR.CORVANTE;

namespace Tivane.Tests.Story;

/// <summary>The menus from which stories are chosen, and what leads there.</summary>
public sealed class StoryMenuTests : PlayedGame
{
    public StoryMenuTests() => GoHome();

    [Fact]
    public void Between_two_stories_a_new_player_is_led_on_and_nowhere_else()
    {
        Send("tutorial/setscenarioprogress", new ScenarioProgressStruct { ScenarioId = TutorialService.TutorialScenarioId001, ScenarioStatus = ScenarioStatusType.End });
        Send("tutorial/settutorialprogress", new TutorialProgressUpdateStruct((int)TutorialProgress.ScenarioResult001));
        TutorialService.Instance.StartStep(TutorialService.Instance.NextViewCoroutine(null));
        Driver.View(nameof(ScenarioUnlockPopupView));
        Driver.Expect("\"Nine Chairs\"");
        Driver.ExpectNone("ScenarioUnlockPopupView/Popup/Fit/Frame/Buttons/Menu");
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(ScenarioView));
        Driver.Expect("\"Episode 2: Nine Chairs\"");
    }

    private void Send<T>(string path, T request) where T : BaseStruct, new()
    {
        var isDone = false;
        APIService.Instance.Send(path, request, _ => isDone = true);
        Until(() => isDone);
    }
}
