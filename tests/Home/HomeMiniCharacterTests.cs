/*
 * Takes a prepared player to the home screen and judges the idols by their transforms, frame by
 * frame or second by second. Idols collects them from the open HomeView, so GoHome has to come
 * before it, and the order of that list pairs later positions with earlier ones. The tests cover
 * walking, spacing and taps, then a missing dress, then allocated memory.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>Tests the small idols that walk around on the home screen.</summary>
public sealed class HomeMiniCharacterTests : PlayedGame
{
    [Fact]
    public void The_idols_at_home_stay_within_the_room_and_react_to_every_tap_without_leftover_effects()
    {
        Server.Switches.Set("player trained");
        GoHome();
        var idols = Idols();
        Assert.Equal(5, idols.Count(static idol => idol.IsInitialized));
        // Holds the lengths of an idol's walks in frames; the last entry is the walk in progress,
        // or 0 while she stands. Moving for 40 frames and then stopping turns [0] into [40, 0],
        // and further still frames add nothing. The check below leaves out the last entry, because
        // the end of the loop may cut that walk short.
        var walks = idols.ToDictionary(static idol => idol, static _ => new List<int> { 0 });
        for (var frame = 0; frame < 30 * 60; frame++)
        {
            var before = idols.ConvertAll(static idol => idol.Transform.LocalPosition.X);
            Frames(1);
            foreach (var (idol, x) in idols.Zip(before))
                if (idol.Transform.LocalPosition.X != x) walks[idol][^1]++;
                else if (walks[idol][^1] > 0) walks[idol].Add(0);
        }
        // An idol's walk of less than 29 frames would look like a jerk.
        Assert.All(walks.Values, static frames => Assert.All(frames[..^1], static frames => Assert.InRange(frames, 29, 70)));
        var places = idols.Select(static idol => idol.Transform.LocalPosition.X).Order().ToArray();
        // Pairs the sorted places with the same places shifted by one, so five idols give four
        // gaps.
        Assert.All(places.Zip(places[1..]), static pair => Assert.InRange(pair.Second - pair.First, 74, 200));
        Assert.InRange(places[0], -331, places[^1]);
        Assert.InRange(places[^1], places[0], 351);
        Assert.Equal(idols.OrderByDescending(static idol => idol.Transform.LocalPosition.Y), idols);
        foreach (var name in (string[])["Front", "Curtain", "Sofa"]) Driver.Tap(name);
        Driver.Wait(0.5);
        Assert.Single(idols, static idol => idol.Object.GetBelow<HomeMiniCharacterTalk>()!.Get<CanvasGroup>()!.Alpha > 0);
        // The order checked above makes the last idol the one with the lowest Y.
        var front = idols[^1];
        var place = front.Transform.LocalPosition;
        for (var i = 0; i < 12; i++)
        {
            Driver.Tap("Front");
            Driver.Wait(0.2);
            Assert.InRange(Hanging(front), 0, 2);
        }
        // The idol must stand still as long as she talks.
        place = front.Transform.LocalPosition;
        Driver.Wait(3);
        Assert.Equal(place, front.Transform.LocalPosition);
        Driver.Wait(5);
        Assert.Equal(0, Hanging(front));
        Assert.Equal(0, (int)front.Object.GetBelow<HomeMiniCharacterTalk>()!.Get<CanvasGroup>()!.Alpha);
        Driver.Wait(12);
        Assert.NotEqual(place, front.Transform.LocalPosition);
        Driver.ExpectNoError();
    }

    [Fact]
    public void An_idol_whose_dress_is_missing_stays_away_from_home_and_the_others_walk_around()
    {
        Server.Switches.Set("player trained");
        GoToTitle();
        // Added before GoHome, so that the first idol's dress is already changed when the home
        // screen uses the reply.
        APIService.Instance.AddReceiver(new APIReceiver<HomeStruct> { OnReceive = static home => home.MiniCharacterList!.ListData[0].DressId = "nothing" });
        GoHome();
        var idols = Idols();
        var places = idols.ConvertAll(static idol => idol.Transform.LocalPosition);
        Assert.Equal(4, idols.Count(static idol => idol.IsInitialized));
        var walked = new HashSet<HomeMiniCharacter>();
        // An idol may return to where she began, so her place is compared every second.
        for (var second = 0; second < 15; second++)
        {
            Driver.Wait(1);
            walked.UnionWith(idols.Where((idol, i) => idol.Transform.LocalPosition != places[i]));
        }
        // Checks both directions: the four initialized idols must have moved, and the fifth must
        // not.
        Assert.All(idols, idol => Assert.Equal(idol.IsInitialized, walked.Contains(idol)));
        Entries.Clear();
    }

    /// <summary>
    /// The music is stopped because the manual clock decodes it on the main thread. The memory that this allocates must not be counted.
    /// </summary>
    [Fact]
    public void The_home_screen_allocates_no_memory_while_the_idols_walk_around()
    {
        Server.Switches.Set("player trained");
        GoHome();
        BgmService.Instance.Stop(0);
        // Keeps allocations from the opening of the screen out of the ten measured frames.
        Driver.Wait(20);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Frames(10)));
    }

    private static List<HomeMiniCharacter> Idols() => [.. ViewService.Instance.GetView<HomeView>()!.Object.GetAllBelow<HomeMiniCharacter>()];

    /// <summary>
    /// Adds up the children at all attach points of the figure. The idol must have a character, so
    /// this suits initialized idols.
    /// </summary>
    private static int Hanging(HomeMiniCharacter idol) => Enum.GetNames<AttachPoint>().Sum(point => idol.Character!.Find($"Figure/{point}")!.Children.Count);
}
