using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Takes the player automatically from the start of the game to the home screen. For a new player, the terms are accepted, help pages are turned, and
/// the tutorial is skipped.
/// </summary>
public static class FirstSteps
{
    /// <summary>Time limit for the whole way to the home screen, in seconds. The first download takes most of it.</summary>
    private const double TimeLimit = 200;

    /// <summary>
    /// Seconds that a view may stay open over the home screen, although the back key is pressed. After that, the home screen is opened anew.
    /// </summary>
    private const double StuckSeconds = 15;

    private static ViewService.ViewBase? Top => ViewService.IsValid ? ViewService.Instance.Top : null;

    /// <exception cref="DriverException">The home screen does not open.</exception>
    public static void GoHome(Driver driver)
    {
        var end = Game.Time.RealNow + TimeLimit;
        var (view, since) = ((ViewService.ViewBase?)null, 0.0);
        while (!HandleOpenView(driver, isStuck: view is not (null or HomeView) && Game.Time.RealNow > since + StuckSeconds))
        {
            if (Top != view) (view, since) = (Top, Game.Time.RealNow);
            if (ErrorService.IsValid && ErrorService.Instance.IsShow || Game.Time.RealNow > end)
                driver.Until(static () => false, static () => $"The home screen does not open. {Driver.OpenScenes}", timeout: 0);
            driver.Wait(0.1);
        }
    }

    /// <summary>Skips the tutorial if the player is new. The player gets the default names.</summary>
    public static IEnumerator PassTutorial()
    {
        if (!IsNew) yield break;
        using var input = InputService.Instance.ScopeLock();
        yield return APIService.Instance.SendAsync("tutorial/setnameandbirthday", TutorialUserInputView.MakeUpdate("", "", "", 1, 1));
        yield return TutorialService.Instance.SetProgress((int)TutorialProgress.End);
    }

    /// <summary>Shows the next help page, or closes the help if its last page is open. If the pages are still loading, waits for them first.</summary>
    public static void TurnHelpPage(Driver driver)
    {
        driver.Expect("TutorialImageDescriptionView/Popup/Fit/Frame/Content/Page");
        var isLast =
            !ViewService.Instance.GetView<TutorialImageDescriptionView>()!.Object.GetAllBelow<StandardButton>().Any(static button => button.Name == "Next");
        driver.Tap(isLast ? "\"Got It!\"" : "TutorialImageDescriptionView/Popup/Fit/Frame/Content/Next");
        if (isLast) driver.ExpectNone(nameof(TutorialImageDescriptionView));
    }

    private static bool IsNew => TutorialService.IsValid && TutorialService.Progress == (int)TutorialProgress.InputUser;

    /// <summary>Does what the currently open view asks for. Returns true when the home screen has opened.</summary>
    private static bool HandleOpenView(Driver driver, bool isStuck)
    {
        // The test store's question covers the whole screen and blocks all other input. The Escape key closes it.
        if (Game.Device.Store is TestStore { ProductToConfirm: not null }) driver.Press(KeyCode.Escape);
        if (!InputService.IsValid || InputService.Instance.IsLocked) return false;
        if (IsNew)
        {
            TutorialService.Instance.StartStep(PassTutorial());
            return false;
        }
        switch (Top)
        {
            case HomeView home:
                return home.HasArrived;
            case null or SplashView or { IsLoaded: false }:
                break;
            case TitleView:
                driver.Tap("TitleView/Touch");
                break;
            case TitleTosView:
                driver.Tap("Accept");
                driver.Tap("Agree");
                break;
            case CommonConfirmView dialog when dialog.Object.GetAllBelow<StandardText>().Any(static text => text.Text == "Yes"):
                driver.Tap("\"Yes\"");
                break;
            // An open post covers the start button of the download. It is closed first.
            case DownloadView download when download.Object.GetBelow<SnsContent>()?.ClosePost() == true:
                break;
            case DownloadView download:
                if (download.Object.GetAllBelow<StandardButton>().Any(static button => button.Name == "Start")) driver.Tap("Ready/Start");
                break;
            case TutorialImageDescriptionView:
                TurnHelpPage(driver);
                break;
            // News and rewards open over the home screen. The Escape key closes them.
            case not null when !isStuck && ViewService.Instance.GetView<HomeView>() is not null:
                driver.Press(KeyCode.Escape);
                break;
            default:
                ViewService.Instance.ChangeView(new HomeView.Context());
                break;
        }
        return false;
    }
}
