using QIR.CORVANTE;

namespace Tivane.Tests.Live;

/// <summary>Songs as a player comes to them and leaves them, in the whole game.</summary>
public sealed class SongTests : PlayedGame
{
    private const string Start = "Information/Start";

    private readonly List<WeakReference> lives = [];

    [Fact]
    public void Songs_in_a_row_leave_nothing_behind()
    {
        GoToSongs();
        PlayAndLeave();
        var (before, memory) = (Measure(), Memory());
        for (var song = 0; song < 3; song++)
        {
            Driver.Tap(song == 1 ? "Middle/Up" : "Middle/Down");
            Driver.Wait(0.6);
            PlayAndLeave();
        }
        // Now and then an idle step is about to end.
        Assert.InRange(Measure().Steps, 0, before.Steps + 1);
        Assert.Equal(before with { Steps = 0 }, Measure() with { Steps = 0 });
        Assert.InRange(Memory() - memory, long.MinValue, 2 << 20);
        Assert.DoesNotContain(lives, static live => live.IsAlive);
    }

    [Fact]
    public void Who_is_out_of_stamina_is_told_so_and_nothing_is_sent()
    {
        GoToSongs();
        var player = UserService.Instance.StructCache.Get<UserParameterStruct>()!;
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
    public void Another_window_and_the_back_key_hold_a_song_and_an_error_keeps_it_held_while_it_is_counted_in_again()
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
        Driver.Press(KeyCode.Escape);
        Driver.Wait(0.5);
        Assert.True(SoundGameSystem.Instance.IsNowDircected());
        var held = SoundGamePlayer.Instance.GetSoundTime();
        Tivane.ErrorService.Instance.Error(ErrorId.ServerError, "The connection is gone.");
        Driver.Wait(8);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.Equal((true, held), (SoundGamePlayer.Instance.PauseFlag, SoundGamePlayer.Instance.GetSoundTime()));
        Restart(() => Driver.Tap("\"Start Again\""));
        GoToTitle();
    }

    [Fact]
    public void The_pause_button_is_there_as_long_as_it_answers_also_while_another_finger_holds_a_lane()
    {
        GoToSongs();
        GoOnStage();
        for (; SoundGamePlayer.Instance.GetSoundTime() == 0; Frames(10)) Driver.ExpectNone("Pause");
        Driver.Tap("Pause");
        Assert.True(SoundGamePlayer.Instance.PauseFlag);
        Driver.Wait(0.5);
        Driver.Tap("\"Sing On\"");
        for (Driver.Wait(0.2); SoundGamePlayer.Instance.PauseFlag; Frames(10)) Driver.ExpectNone("Pause");
        Driver.Rest("Field/Touch2");
        Driver.Tap("Pause");
        Assert.True(SoundGamePlayer.Instance.PauseFlag);
        Driver.Lift();
        Driver.Wait(0.5);
        Driver.Tap("\"Sing On\"");
        Until(static () => !SoundGamePlayer.Instance.PauseFlag);
    }

    [Fact]
    public void Maintenance_leaves_no_menu_that_leads_around_it()
    {
        GoToSongs();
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
        GoOnStage();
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
        Driver.Wait(3);
    }
}
