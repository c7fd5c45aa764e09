using System.Globalization;
using QIR.CORVANTE;
using Tivane.Desktop;

namespace Tivane.Tests.Driver;

/// <summary>
/// Plays the game with random touches. Every view is tested automatically: it is opened as the runs open it, or else by its name alone.
/// TIVANE_FINGERS=50 runs each test with fifty seeds; TIVANE_SEED=7 makes 7 the first seed.
/// </summary>
public sealed class RandomFingersTests : PlayedGame
{
    private static readonly string[] faults = ["normal", "normal", "drop", "lose", "cut", "short", "slow 3", "status 500", "error 2000"];

    /// <summary>
    /// Views that the player can leave only by restarting the game. They aren't opened here, but may appear while the player uses others.
    /// </summary>
    private static readonly string[] lastViews = [nameof(DownloadView), nameof(MaintenanceView), nameof(UpdateRequiredPopupView)];

    public static TheoryData<int> Seeds => [.. Enumerable.Range(Setting("TIVANE_SEED"), Setting("TIVANE_FINGERS"))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Random_touches_find_no_dead_end_in_any_view(int seed)
    {
        Driver.Home();
        var fingers = new Fingers(Driver, seed);
        foreach (var view in Views().ToList())
        {
            fingers.Note("open " + view);
            Driver.Open(view);
            fingers.Play(20);
        }
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Random_touches_of_a_new_player_find_no_dead_end_after_the_title(int seed)
    {
        GoToTitle();
        new Fingers(Driver, seed).Play(250);
    }

    /// <summary>
    /// Errors are expected while the connection fails at random, but the player must be able to restart the game after all of them.
    /// </summary>
    [Theory]
    [MemberData(nameof(Seeds))]
    public void The_player_can_go_on_after_any_connection_error(int seed)
    {
        GoToTitle();
        var fingers = new Fingers(Driver, seed) { MeetsErrors = true };
        var chance = new Random(seed);
        for (var i = 0; i < 10; i++)
        {
            var fault = faults[chance.Next(faults.Length)];
            Server.Switches.Set("normal");
            Server.Switches.Set(fault);
            fingers.Note("server " + fault);
            fingers.Play(15);
        }
        Server.Switches.Set("normal");
        fingers.Note("server normal");
        fingers.Play(50);
        Entries.Clear();
    }

    private static IEnumerable<string> Views()
    {
        var opened = Directory.GetFiles(Path.Combine(ProgramFolders.Content, "../../runs"), "*.run").Order(StringComparer.Ordinal).SelectMany(File.ReadLines)
            .Where(static line => line.StartsWith("open ", StringComparison.Ordinal)).Select(static line => line["open ".Length..].Trim()).Distinct()
            .ToLookup(static line => line.Split(' ', '.')[0]);
        return from type in ViewNames.All
               where !ViewByName.PathOf(type.Name)!.Contains("/Debug/", StringComparison.Ordinal)
               from way in opened.Contains(type.Name) ? opened[type.Name] : ViewNames.Of(type).Except(lastViews)
               select way;
    }

    private static int Setting(string name) => int.Parse(Environment.GetEnvironmentVariable(name) ?? "1", CultureInfo.InvariantCulture);
}
