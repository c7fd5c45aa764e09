using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The house in which the idols live. The player can zoom in on a room, or exchange two rooms. No other screen leads here: only developers can open
/// this one, by its name.
/// </summary>
public sealed class DormitoryView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private LoadingGroupHandler loadingGroupHandler = null!;
    [FromScene] private DormitoryScaleManager scaleManager = null!;
    [FromScene] private DormitoryBackgroundManager backgroud = null!;
    [FromScene] private DormitoryRoomManager dormitoryRoomManager = null!;
    [FromScene] private DormitoryMiniCharacterManager miniCharacterManager = null!;
    private DormitoryTopStruct? dormitoryTop;
    private bool isWholeDisplay = true;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: true);
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        yield return APIService.Instance.SendAsync("dormitory/dormitoryTopStruct", new DormitoryTopStruct(), reply => dormitoryTop = reply);
        backgroud.SetCurrentTimeBackground();
        scaleManager.SetupDormitory(dormitoryRoomManager, miniCharacterManager);
        dormitoryRoomManager.SetRooms(OnZoom, OnBackToWholeDisplay, dormitoryTop);
        loadingGroupHandler.StartLoadingCoroutine(
            miniCharacterManager.SetupCharacters(dormitoryTop, scaleManager.ZoomSize, scaleManager.ZoomSpeed, dormitoryRoomManager));
        var gauge = LoadingService.Instance.MiddleLoading;
        if (gauge is not null) gauge.MaxValue = loadingGroupHandler.MaxValue;
        while (loadingGroupHandler.Value < loadingGroupHandler.MaxValue)
        {
            if (gauge is not null) gauge.Value = loadingGroupHandler.Value;
            yield return null;
        }
        if (gauge is not null) gauge.Value = gauge.MaxValue;
    }

    /// <summary>Ends the exchange of rooms. If there is none, zooms out of a room, and from the whole house returns to the home screen.</summary>
    private void OnBack()
    {
        if (dormitoryRoomManager.StopAllocation()) return;
        if (isWholeDisplay) ViewService.Instance.ChangeView(new HomeView.Context());
        else OnBackToWholeDisplay();
    }

    private void OnZoom(SceneObject target)
    {
        isWholeDisplay = false;
        scaleManager.ZoomDisplay(target);
    }

    private void OnBackToWholeDisplay()
    {
        isWholeDisplay = true;
        scaleManager.DisplayWhole();
    }

    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.MiddleLoading;
    }
}
