using QIR.CORVANTE;

namespace Tivane.Tests.Title;

/// <summary>Plays the whole first part of the tutorial on a slow connection, with a player who taps without waiting.</summary>
public sealed class NewcomerWalkTests() : PlayedGame(isAtBeginning: true)
{
    /// <summary>For each view, the buttons that lead to the next one. The first button that is visible is tapped.</summary>
    private static readonly Dictionary<Type, string[]> ways = new()
    {
        [typeof(TitleView)] = ["TitleView/Touch"],
        [typeof(TitleTosView)] = ["Agree"],
        [typeof(CommonConfirmView)] = ["\"Yes\"", "\"Let's Go!\""],
        [typeof(DownloadView)] = ["Ready/Start"],
        [typeof(TutorialUserInputView)] = ["Decide"],
        [typeof(TutorialUserInputConfirmView)] = ["Yes"],
        [typeof(ScenarioView)] = ["\"Skip\"", "ToBeContinued"],
        [typeof(ScenarioUnlockPopupView)] = ["GoOn"],
        [typeof(TutorialLiveAdjustView)] = ["Guide"],
        [typeof(NotesHitAdjustmentPopupView)] = ["Buttons/Decide"],
        [typeof(LiveSelectView)] = ["Information/Start"],
        [typeof(LiveSelectSupporterView)] = ["SupporterRow"],
        [typeof(LiveSelectDeckView)] = ["Bottom/Start"],
        [typeof(TutorialImageDescriptionView)] = ["Content/Next", "\"Let's Sing!\""],
        [typeof(LiveView)] = [],
        [typeof(LivePausePopupView)] = ["Resume"],
        [typeof(LiveResultView)] = ["Next"],
        [typeof(TutorialPart1CompleteView)] = ["Guide"],
    };

    /// <summary>Number of frames between two taps or key presses.</summary>
    private const int Gap = 6;

    /// <summary>Longest duration of the tutorial in seconds. The song alone takes two minutes.</summary>
    private const double Longest = 500;

    private static ViewService.ViewBase? Top => ViewService.IsValid ? ViewService.Instance.Top : null;

    [Fact]
    public void Quick_taps_and_the_back_key_neither_repeat_nor_skip_a_step_of_the_tutorial()
    {
        Server.Switches.Set("slow 0.5");
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Driver.Tap("Accept");
        List<int> steps = [];
        HashSet<(Type, int)> met = [];
        var end = Game.Time.RealNow + Longest;
        while (ViewService.Instance.GetView<HomeView>() is null)
        {
            Assert.True(Game.Time.RealNow < end, $"Nothing leads on from {Top}, after {string.Join(' ', steps)}.");
            Assert.False(ErrorService.Instance.IsShow);
            if (TutorialService.Progress is var step and < (int)TutorialProgress.EndPart1 && steps.LastOrDefault() != step) steps.Add(step);
            // In each new view, the back key is pressed twice at once, and again after the taps that lead on.
            var isNew =
                Top is { } view and not (TitleView or TitleTosView) && TutorialService.Progress > 1 && met.Add((view.GetType(), TutorialService.Progress));
            for (var i = 0; isNew && i < 2; i++) Press();
            if (!InputService.Instance.IsLocked && Top is { } open) GoOn(open);
            if (isNew) Press();
            Frames(6);
        }
        Assert.Equal([1, 1000, 1010, 1020, 1030, 1040, 2000, 2010, 2020, 2030, 2040, 2050, 2060, 2070, 3000, 3010, 3020, 4000], steps);
        var requests = TakeRequests();
        Assert.All((string[])["setnameandbirthday", "livestart", "livefinish"], once => Assert.Single(requests, "/api/tutorial/" + once));
        Assert.Equal(5, requests.Count(static request => request == "/api/tutorial/setscenarioprogress"));
        // The first download contains everything but the film of the helper's skill. The game logs in again when the first part has ended.
        var later = requests.SkipWhile(static request => request != "/api/tutorial/setnameandbirthday")
            .TakeWhile(static request => request != "/api/account/login");
        Assert.DoesNotContain(later, static request => request.StartsWith("/content/") && !request.Contains("/movie-skill-"));
    }

    private void GoOn(ViewService.ViewBase view)
    {
        var target = ways.GetValueOrDefault(view.GetType(), ["\"OK\"", "Close"]).FirstOrDefault(static way => ScreenFinder.Find(way).Count > 0);
        if (target is null) return;
        var place = ScreenFinder.PlaceOf(target);
        for (var i = 0; i < 2; i++)
        {
            Game.Input.Touch(0, TouchPhase.Down, place, Game.Time.RealMoment);
            Frames(1);
            Game.Input.Touch(0, TouchPhase.Up, place, Game.Time.RealMoment);
            Frames(Gap);
        }
    }

    private void Press()
    {
        Game.Input.KeyDown(new(KeyCode.Escape), Game.Time.RealMoment);
        Frames(1);
        Game.Input.KeyUp(KeyCode.Escape, Game.Time.RealMoment);
        Frames(Gap);
    }
}
