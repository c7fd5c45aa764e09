using QIR.CORVANTE;

namespace Tivane.Tests;

/// <summary>The way onto the home screen, which explains itself to a new player.</summary>
internal static class Arrival
{
    /// <summary>A help page lies over a screen, and can be read.</summary>
    public static bool IsHelpOpen => IsOpen<TutorialImageDescriptionView>() && !InputService.Instance.IsLocked;

    /// <summary>Waits for the home screen, and reads what it has to say about itself.</summary>
    public static void ArriveHome(this Engine.Driver driver)
    {
        driver.Until(static () => IsOpen<HomeView>() && !InputService.Instance.IsLocked, static () => $"The home screen does not open.\n{Engine.Driver.Dump()}", 60);
        while (IsHelpOpen) driver.TurnHelpPage();
        driver.View(nameof(HomeView));
    }

    public static void TurnHelpPage(this Engine.Driver driver)
    {
        var isLast = !ViewService.Instance.GetView<TutorialImageDescriptionView>()!.Object.GetAllBelow<StandardButton>().Any(static button => button.Name == "Next");
        driver.Tap(isLast ? "\"Got It!\"" : "TutorialImageDescriptionView/Popup/Frame/Content/Next");
        if (isLast) driver.ExpectNone(nameof(TutorialImageDescriptionView));
    }

    private static bool IsOpen<T>() where T : ViewService.ViewBase => ViewService.IsValid && ViewService.Instance.GetView<T>() is { IsLoaded: true };
}
