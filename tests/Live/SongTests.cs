/*
 * Starts, pauses and leaves songs in the whole game, and checks the pause flag, the song time, the
 * requests and what stays in memory. Each test begins with GoToSongs. Begin then starts the chosen
 * song and waits until its time runs, and PlayAndLeave continues from there through the pause menu
 * back to the song list. It also notes each player object in the list of lives, which the leak
 * test examines at the end.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>Tests how songs are started, paused and left, in the whole game.</summary>
public sealed class SongTests : PlayedGame
{
    private const string Start = "Information/Start";

    /// <summary>
    /// Weak references do not keep the players alive, so the list cannot cause the leak it looks
    /// for.
    /// </summary>
    private readonly List<WeakReference> lives = [];

    [Fact]
    public void Playing_several_songs_leaks_neither_memory_nor_objects()
    {
        GoToSongs();
        // The first song loads what may stay loaded, so that the counts taken next already include
        // it.
        PlayAndLeave();
        var (before, memory) = (CountResources(), Memory());
        for (var song = 0; song < 3; song++)
        {
            Driver.Tap(song == 1 ? "Middle/Up" : "Middle/Down");
            Driver.Wait(0.6);
            PlayAndLeave();
        }
        // Sometimes a step (a coroutine) that is about to end is still counted.
        Assert.InRange(CountResources().Steps, 0, before.Steps + 1);
        // The steps were compared above with a tolerance of one, so they are set to zero on both
        // sides here.
        Assert.Equal(before with { Steps = 0 }, CountResources() with { Steps = 0 });
        // Memory may shrink by any amount but grow by at most 2 << 20 = 2097152.
        Assert.InRange(Memory() - memory, long.MinValue, 2 << 20);
        Assert.DoesNotContain(lives, static live => live.IsAlive);
    }

    [Fact]
    public void Starting_a_live_without_enough_stamina_opens_a_pop_up_and_sends_no_request()
    {
        GoToSongs();
        var player = UserService.Instance.StructCache.Get<UserParameterStruct>()!;
        // Only the game's own copy of the player changes, so the pop-up must come from a check
        // made without asking the server.
        player.Stamina = 4;
        GlobalMenuService.Instance.Header!.UpdateParameters(player);
        TakeRequests();
        Driver.Tap(Start);
        Driver.View(nameof(CommonConfirmView));
        Driver.Wait(0.5);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(LiveSelectView));
        Assert.Empty(TakeRequests("/api/"));
    }

    [Fact]
    public void A_song_is_paused_by_losing_the_focus_by_the_back_key_and_by_an_error_in_the_countdown()
    {
        GoToSongs();
        Begin();
        Loop.Device.HasFocus = false;
        Frames(2);
        Assert.True(SoundGamePlayer.Instance.PauseFlag);
        Loop.Device.HasFocus = true;
        Driver.Wait(0.5);
        Driver.Tap("\"Sing On\"");
        Until(static () => !SoundGamePlayer.Instance.PauseFlag);
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        Assert.True(SoundGamePlayer.Instance.PauseFlag);
        Driver.Wait(0.5);
        // This press leaves the pause menu and starts the countdown, in which the song time still
        // stands.
        Driver.Press(KeyCode.Escape);
        Driver.Wait(0.5);
        Assert.True(SoundGameSystem.Instance.IsNowDircected());
        var held = SoundGamePlayer.Instance.GetSoundTime();
        Tivane.ErrorService.Instance.Error(ErrorId.ServerError, "The connection is gone.");
        // The wait is meant to outlast the countdown, which must not resume the song behind the
        // error.
        Driver.Wait(8);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.True(SoundGamePlayer.Instance.PauseFlag);
        Assert.Equal(held, SoundGamePlayer.Instance.GetSoundTime());
        Restart(() => Driver.Tap("\"Start Again\""));
        GoToTitle();
    }

    [Fact]
    public void The_pause_button_is_shown_only_while_it_works_and_works_while_a_lane_is_held()
    {
        GoToSongs();
        StartLive();
        for (; SoundGamePlayer.Instance.GetSoundTime() == 0; Frames(10)) Driver.ExpectNone("Pause");
        Driver.Tap("Pause");
        Assert.True(SoundGamePlayer.Instance.PauseFlag);
        Driver.Wait(0.5);
        Driver.Tap("\"Sing On\"");
        for (Driver.Wait(0.2); SoundGamePlayer.Instance.PauseFlag; Frames(10)) Driver.ExpectNone("Pause");
        // A finger stays on a lane while another touch taps the button.
        Driver.Rest("Field/Touch2");
        Driver.Tap("Pause");
        Assert.True(SoundGamePlayer.Instance.PauseFlag);
        Driver.Lift();
        Driver.Wait(0.5);
        Driver.Tap("\"Sing On\"");
        Until(static () => !SoundGamePlayer.Instance.PauseFlag);
    }

    [Fact]
    public void The_maintenance_screen_hides_the_global_menu()
    {
        GoToSongs();
        // Set only now, so that the way to the song list is not disturbed.
        Server.Switches.Set("error 100 supporter/");
        Driver.Tap(Start);
        Driver.View(nameof(MaintenanceView));
        Driver.Wait(1);
        Driver.ExpectNone("GlobalMenu/Bars/Header/Bar");
        Driver.ExpectNone("GlobalMenu/Bars/Footer/Menu");
        Driver.ExpectNone("GlobalMenu/Bars/Footer/Band");
    }

    private void GoToSongs()
    {
        Server.Switches.Set("player trained");
        GoHome();
        Driver.Tap("Footer/Menu/Row/Live");
        Driver.View(nameof(LiveSelectView));
        Driver.Wait(1);
    }

    private void Begin()
    {
        StartLive();
        // A started song has time 0 at first and shows no pause button, which PlayAndLeave needs
        // next.
        Until(static () => SoundGamePlayer.Instance.GetSoundTime() > 2000);
    }

    private void PlayAndLeave()
    {
        Begin();
        lives.Add(new(SoundGamePlayer.Instance));
        Driver.Tap("Pause");
        Driver.Wait(0.5);
        Driver.Tap("Exit");
        Driver.View(nameof(CommonConfirmView));
        Driver.Wait(0.5);
        Driver.Tap("\"Leave\"");
        Driver.View(nameof(LiveSelectView), 30);
        // Gives the left song time to clean up before anything is counted.
        Driver.Wait(3);
    }
}
