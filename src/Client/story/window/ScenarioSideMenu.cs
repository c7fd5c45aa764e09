using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The buttons beside a story: log, automatic reading and skip. The buttons to step back and to hide the interface are in a part that opens and
/// closes.
/// </summary>
public sealed class ScenarioSideMenu : Component
{
    /// <summary>Last animation state of the button that hides the interface. The interface is hidden only after this state has been played.</summary>
    private const string HideButtonEndName = "Pressed3";

    [FromScene] private Animator sideMenuAnimator = null!, displayButtonAnimator = null!;
    [FromScene] private ScenarioPlayer scenarioPlayer = null!;
    [FromScene] private ScenarioLogger scenarioLogger = null!;
    [FromScene] private List<ImageSelector> autoPlayImages = [];
    [FromScene] private StandardText autoPlayText = null!;

    /// <summary>Shown while automatic reading is on.</summary>
    [FromScene] private CanvasGroup duringPlayback = null!;
    [FromScene] private CanvasGroup hideGroup = null!;

    /// <summary>Whether the part that opens and closes is closed.</summary>
    private bool isCloseMenu = true;
    private Color autoPlayInk;

    public void OnMoveSideMenu()
    {
        sideMenuAnimator.Play(isCloseMenu ? "Open" : "Close");
        isCloseMenu = !isCloseMenu;
    }

    public void OnOpenLog()
    {
        scenarioPlayer.StopAutoPlay();
        ViewService.Instance.AddView(new ScenarioLogView.Context { ScenarioLog = scenarioLogger.ShowLogs });
    }

    public void OnBackPrevious() => scenarioPlayer.BackPrevious();

    public void OnSkip()
    {
        scenarioPlayer.StopAutoPlay();
        ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
        {
            TitleTextId = "Scenario011",
            BodyTextId = "Scenario010",
            isDisplayBackground = true,
            OnYes = Skip,
        });
    }

    public void Skip()
    {
        scenarioPlayer.EndTalk();
        scenarioPlayer.SkipScenario();
    }

    /// <summary>Hides the interface, or shows it again.</summary>
    public void OnDisplayPicture() => StartStep(DisplayPicture(!scenarioPlayer.IsPictureOnly));

    public void OnAutoPlay() => scenarioPlayer.AutoPlayScenario();

    public void SetAutoPlayImage(bool isAuto)
    {
        duringPlayback.Alpha = isAuto ? 1 : 0;
        duringPlayback.Interactable = duringPlayback.BlocksTouches = isAuto;
        foreach (var image in autoPlayImages) image.SelectedKey = isAuto ? "Auto" : "Stop";
        autoPlayText.Color = isAuto ? Color.White : autoPlayInk;
    }

    /// <summary>Hides the buttons (true) or shows them again (false).</summary>
    public void SetDisplayMenu(bool isHide) => (hideGroup.Alpha, hideGroup.BlocksTouches) = (isHide ? 0 : 1, !isHide);

    protected override void OnCreate() => autoPlayInk = autoPlayText.Color;

    protected override void OnStart() => SetAutoPlayImage(false);

    private IEnumerator DisplayPicture(bool isHide)
    {
        if (isHide) yield return displayButtonAnimator.PlayAndWait(HideButtonEndName);
        scenarioPlayer.DisplayPicture(isHide);
    }
}
