using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The way of a player from the game's start to his home screen. A new one agrees to everything, reads what he is told, and has the tutorial behind him.
/// </summary>
public static class FirstSteps
{
    /// <summary>In seconds; most of it is the first download.</summary>
    private const double Patience = 200;

    /// <summary>So long the back key may leave something open that lies over the home screen, such as a calendar whose stamp hasn't fallen.</summary>
    private const double Stay = 15;

    private static ViewService.ViewBase? Top => ViewService.IsValid ? ViewService.Instance.Top : null;

    /// <exception cref="DriverException">The home screen does not open.</exception>
    public static void GoHome(Driver driver)
    {
        var end = Game.Time.RealNow + Patience;
        var (view, since) = ((ViewService.ViewBase?)null, 0.0);
        while (!GoOn(driver, isStuck: view is not (null or HomeView) && Game.Time.RealNow > since + Stay))
        {
            if (Top != view) (view, since) = (Top, Game.Time.RealNow);
            if (ErrorService.IsValid && ErrorService.Instance.IsShow || Game.Time.RealNow > end)
                driver.Until(static () => false, static () => $"The home screen does not open. {Driver.OpenScenes}", patience: 0);
            driver.Wait(0.1);
        }
    }

    /// <summary>For a player who has just begun and isn't there for the tutorial: he gets the names that whoever gives none gets.</summary>
    public static IEnumerator PassTutorial()
    {
        if (!IsNew) yield break;
        using var input = InputService.Instance.ScopeLock();
        yield return APIService.Instance.SendAsync("tutorial/setnameandbirthday", TutorialUserInputView.MakeUpdate("", "", "", 1, 1));
        yield return TutorialService.Instance.SetProgress((int)TutorialProgress.End);
    }

    /// <summary>The last page closes with it.</summary>
    public static void TurnHelpPage(Driver driver)
    {
        var isLast =
            !ViewService.Instance.GetView<TutorialImageDescriptionView>()!.Object.GetAllBelow<StandardButton>().Any(static button => button.Name == "Next");
        driver.Tap(isLast ? "\"Got It!\"" : "TutorialImageDescriptionView/Popup/Fit/Frame/Content/Next");
        if (isLast) driver.ExpectNone(nameof(TutorialImageDescriptionView));
    }

    private static bool IsNew => TutorialService.IsValid && TutorialService.Progress == (int)TutorialProgress.InputUser;

    /// <summary>Answers whatever is open now; true once that is the home screen itself.</summary>
    private static bool GoOn(Driver driver, bool isStuck)
    {
        // Its question lies over everything, and holds touches back.
        if (Game.Device.Store is TestStore { Question: not null }) driver.Press(KeyCode.Escape);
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
            // An open post lies over the button.
            case DownloadView download when download.Object.GetBelow<SnsContent>()?.ClosePost() == true:
                break;
            case DownloadView download:
                if (download.Object.GetAllBelow<StandardButton>().Any(static button => button.Name == "Start")) driver.Tap("Ready/Start");
                break;
            case TutorialImageDescriptionView:
                TurnHelpPage(driver);
                break;
            // What he is told and given at home, whatever it may be.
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
