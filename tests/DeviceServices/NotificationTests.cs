/*
 * Covers planned notifications, push topics, permissions, payment reports and the journal itself.
 * Some tests call a device class directly, while others open the client's services with Begin,
 * hand them server records with Receive and read the resulting calls with TakeJournal. Begin has
 * to come first in those tests, since it waits for the services, grants the permissions and
 * discards the calls made so far. Time passes only as the tests run frames, so the expected
 * seconds are exact.
 */
using System.Text;
using QIR.CORVANTE;
using QIR.CORVANTE.LocalNotification;
using Tivane.Tests.Api;
using AndroidNotification = QIR.CORVANTE.LocalNotification.Android.LocalNotification;

namespace Tivane.Tests.DeviceServices;

/// <summary>
/// Checks the client's calls to the services of the device, such as notifications, by the journals in which the desktop versions record them.
/// </summary>
public sealed class NotificationTests : ApiTest
{
    /// <summary>
    /// Config gives the client the same pair that the tests pass to the devices they create, so
    /// either side can read the stored list.
    /// </summary>
    private const string Key = "0123456789abcdef", Iv = "fedcba9876543210";

    /// <summary>
    /// The number of journal lines that TakeJournal has already returned or discarded.
    /// </summary>
    private int read;

    /// <summary>The Unix time in the server's replies. The device's clock is wrong by some days.</summary>
    private long Now => Loop.Time.Source.GetUtcNow().ToUnixTimeSeconds() + 1_000_000;

    protected override string Config => $"""<TivaneConfig Name="Test" NotificationEncryptKey="{Key}" NotificationEncryptIv="{Iv}" />""";

    private IReadOnlyList<string> Journal => ((DesktopNotifications)Loop.Device.Notifications).Journal.Lines;

    [Fact]
    public void Each_planned_notification_has_one_entry_with_the_smallest_free_number()
    {
        var device = new AndroidNotification(Key, Iv);
        var later = TimeService.Instance.NowUnixTime + 100;
        device.RegisterNotification("100-1", "a", "b", later);
        device.RegisterNotification("200-1", "a", "b", later);
        // Planning a known id again replaces its entry: it keeps number 1, moves to the end of the
        // list and is registered without an unregister call before it.
        device.RegisterNotification("100-1", "a", "b", later + 5);
        Assert.Equal([new("200-1", 2, later), new("100-1", 1, later + 5)], EntriesOf(device));
        device.UnregisterNotification("100-1");
        // The second call finds no entry, so the journal shows a single unregister. Number 1 is
        // free again and goes to 300-1 below.
        device.UnregisterNotification("100-1");
        Assert.False(Loop.Device.Notifications.HasPending(1));
        device.RegisterNotification("300-1", "a", "b", later);
        Assert.Equal([new("200-1", 2, later), new("300-1", 1, later)], EntriesOf(device));
        Assert.Equal(["register 1 in 100 s", "register 2 in 100 s", "register 1 in 105 s", "unregister 1", "register 1 in 100 s"], TakeJournal());

        // The list never grows beyond MaxRequestCode entries, although 200 more are planned here
        // on top of the two that exist.
        for (var i = 0; i < 200; i++) device.RegisterNotification($"400-{i}", "a", "b", later);
        Assert.Equal(AndroidNotification.MaxRequestCode, device.GetNotificationEntries().Length);
        // Notifications that have been shown are removed from the list with its next change.
        Frames(1, seconds: 101);
        device.RegisterNotification("300-1", "a", "b", later + 1000);
        Assert.Equal(["300-1"], device.GetNotificationEntries().Select(static entry => entry.NotificationId));
    }

    [Fact]
    public void The_list_of_notifications_is_encrypted_and_survives_a_restart()
    {
        var later = TimeService.Instance.NowUnixTime + 100;
        new AndroidNotification(Key, Iv).RegisterNotification("100-1", "a", "b", later);
        var stored = File.ReadAllBytes(AndroidNotification.DataPath);
        Assert.DoesNotContain("100-1", Encoding.UTF8.GetString(stored));
        // The stored text is compared character by character, so a change to the names or the
        // order of its properties breaks this test.
        var json = $$"""{"Version":1,"Entries":[{"NotificationId":"100-1","FireUnixTime":{{later}},"RequestCode":1}]}""";
        Assert.Equal(json, Encoding.UTF8.GetString(EncryptHelper.Decrypt(stored, Key, Iv)!));
        Assert.Equal([new("100-1", 1, later)], EntriesOf(new(Key, Iv)));

        // A list stored as plain JSON is read as well, while content that is neither form gives an
        // empty list instead of an exception.
        File.WriteAllText(AndroidNotification.DataPath, json);
        Assert.Equal([new("100-1", 1, later)], EntriesOf(new(Key, Iv)));
        File.WriteAllText(AndroidNotification.DataPath, "no store");
        Assert.Empty(EntriesOf(new(Key, Iv)));
    }

    /// <summary>Cases: the player's stamina, the seconds until the next point, and the seconds until all 20 points are restored.</summary>
    [Theory]
    [InlineData(10, 100, 1720)]
    [InlineData(19, 100, 100)]
    [InlineData(19, -50, 0)]
    [InlineData(20, 100, null)]
    [InlineData(25, 100, null)]
    public void A_notification_is_planned_for_the_time_when_stamina_is_full(int stamina, int nextPoint, int? full)
    {
        Begin(new() { WasNotifyWhenRecovery = true });
        // StaminaOneUpDate is in server time, which is 1,000,000 seconds ahead of the device, so
        // the client has to convert it. With 10 of 20 points, 10 are missing: 100 s for the next
        // one and 9 * 180 s for the rest make 1720 s. A time in the past counts as 0 s.
        Receive(new UserParameterStruct { Stamina = stamina, MaxStamina = 20, StaminaOneUpDate = $"{Now + nextPoint}" });
        Assert.Equal(full is { } seconds ? [$"register 1 in {seconds} s"] : [], TakeJournal());
    }

    [Fact]
    public void An_unreadable_stamina_time_plans_no_notification_and_causes_no_error()
    {
        Begin(new() { WasNotifyWhenRecovery = true });
        Receive(new UserParameterStruct { Stamina = 1, MaxStamina = 20, StaminaOneUpDate = "soon" });
        Assert.Empty(TakeJournal());
        Assert.Null(ErrorText);
        // The bad value has to appear in a warning, so that the problem can be found in the log
        // although the player sees no error.
        Assert.Contains(Entries, static entry => entry.Kind == LogKind.Warning && entry.Text.Contains("soon"));
    }

    [Fact]
    public void A_notification_of_the_next_offer_is_planned_only_while_one_is_awaited()
    {
        Begin(new() { WasNotifyWhenQuest = true });
        Receive(Offers(600));
        Assert.Equal(["register 1 in 600 s"], TakeJournal());
        // A waiting time of 0 means that no offer is awaited, so the notification planned before
        // is cancelled.
        Receive(Offers(0));
        Assert.Equal(["unregister 1"], TakeJournal());
    }

    /// <summary>The options arrive whenever the player applies any of them, often hours after the record that a notification depends on.</summary>
    [Fact]
    public void Options_that_arrive_later_change_no_planned_time()
    {
        UserOptionSettingsStruct on = new() { WasNotifyWhenRecovery = true, WasNotifyWhenQuest = true }, off = new();
        Begin(on);
        // Stamina will be full after 100 + 9 * 180 = 1720 s, and the next offer is due after 3000
        // s. All times expected below count down from these two.
        Receive(new UserParameterStruct { Stamina = 10, MaxStamina = 20, StaminaOneUpDate = $"{Now + 100}" });
        Receive(Offers(3000));
        Receive(off);
        // Lists of offers that arrive while the option is off are ignored.
        Receive(Offers(9000));
        TakeJournal();
        // After 1000 s the remaining times are 1720 - 1000 = 720 and 3000 - 1000 = 2000. The 9000
        // s that arrived while the option was off have left no trace.
        Frames(1, 1000);
        Receive(on);
        Assert.Equal(["register 1 in 720 s", "register 2 in 2000 s"], TakeJournal());
        Frames(1, 500);
        Receive(on);
        Assert.Equal(["register 1 in 220 s", "register 2 in 1500 s"], TakeJournal());
        Receive(off);
        Assert.Equal(["unregister 1", "unregister 2"], TakeJournal());
        // 2000 s have now passed in all. Stamina was full 280 s ago, which is planned as 0 s and
        // not as a negative time.
        Frames(1, 500);
        Receive(on);
        // Stamina has been full for a while.
        Assert.Equal(["register 1 in 0 s", "register 2 in 1000 s"], TakeJournal());
    }

    [Fact]
    public void The_device_is_subscribed_to_a_push_topic_only_while_its_option_is_on()
    {
        var journal = ((DesktopPushMessages)Loop.Device.PushMessages).Journal;
        Begin(new() { WasNotifyWhenEvent = true });
        // Options that repeat the current state must not reach the device again, so four records
        // lead to two calls.
        Receive(new UserOptionSettingsStruct { WasNotifyWhenEvent = true });
        Receive(new UserOptionSettingsStruct());
        Receive(new UserOptionSettingsStruct());
        Assert.Equal(["subscribe notification_type_event", "unsubscribe notification_type_event"], journal.Lines.Select(static line => line[20..]));
    }

    /// <summary>
    /// A run of digits becomes a word of its own. In a run of capitals, the last one starts the
    /// next word if a small letter follows it.
    /// </summary>
    [Theory]
    [InlineData("NotificationType", "notification_type")]
    [InlineData("PlayerRank10Up", "player_rank_10_up")]
    [InlineData("ABCDef", "abc_def")]
    public void Names_of_push_topics_are_converted_to_lower_case_with_underscores(string name, string topic) =>
        Assert.Equal(topic, RemoteNotificationService.ConvertLowerSnake(name));

    [Fact]
    public void A_notification_that_is_due_while_the_game_runs_is_returned_once()
    {
        var device = Loop.Device.Notifications;
        // The device is called directly here, so the due time is in the device's own clock and not
        // in server time.
        device.Register(1, "Full", "of energy", Loop.Time.Source.GetUtcNow().ToUnixTimeSeconds() + 10);
        Assert.Null(device.TakeDue());
        // The planned notification is still known after a restart of the game.
        Assert.True(new DesktopNotifications().HasPending(1));
        Frames(1, seconds: 11);
        // What is due counts as shown, so it can't be cancelled.
        device.Unregister(1);
        Assert.Equal("Full", device.TakeDue()?.Title);
        Assert.Null(device.TakeDue());
    }

    [Fact]
    public void Permissions_are_requested_from_API_level_23_on()
    {
        var device = (DesktopPermissions)Loop.Device.Permissions;
        device.ApiLevel = 22;
        // Below level 23 a permission counts as granted without a request. The level is set before
        // each service is created.
        var old = new SceneObject("Old", Scene).Add<RuntimePermissionService>();
        Frames();
        Assert.True(old.HasPermission("camera"));
        device.ApiLevel = 23;
        var service = new SceneObject("New", Scene).Add<RuntimePermissionService>();
        Frames();
        Assert.False(service.HasPermission("camera"));
        // The stored denial stands for a player who has refused the microphone. The request then
        // grants only the camera.
        Loop.Preferences.Set(DesktopPermissions.KeyPrefix + "microphone", DesktopPermissions.Denied);
        service.RequestPermissions(["camera", "microphone"]);
        Assert.True(service.HasPermission("camera"));
        Assert.False(service.HasPermission("microphone"));
    }

    [Fact]
    public void Payments_are_reported_with_their_amount_and_currency()
    {
        // The tokens in the scene are what the journal shows for each event, so paid01 and fail01
        // prove that the right one was chosen. Only the payment carries an amount and a
        // transaction.
        Open("""<Object name="Events"><KPIService payMoneyToken="paid01" payFailureToken="fail01" /><AttributionSettings appToken="app" /></Object>""",
            "UI/Events.scene");
        KPIService.Instance.SendPayMoneyEvent(120, "JPY", "T1");
        KPIService.Instance.SendEvent(KPIService.EventId.PayFailure);
        Assert.Equal(["Sandbox paid01 revenue 120 JPY transaction T1", "Sandbox fail01"],
            ((DesktopAttribution)Loop.Device.Attribution).Journal.Lines.Select(static line => line[20..]));
    }

    /// <summary>
    /// Of 2000 lines the last 500 remain, and the new one makes 501. Three lines of 100,000
    /// characters are all kept, so the limit counts lines and not the size of the file.
    /// </summary>
    [Theory]
    [InlineData(2000, 200, 501)]
    [InlineData(3, 100_000, 4)]
    public void A_long_journal_keeps_its_last_lines_and_takes_new_ones(int lines, int length, int expected)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Loop.Storage.Folder, "journals")).FullName;
        File.WriteAllLines(Path.Combine(folder, "long.txt"), Enumerable.Repeat(new string('a', length), lines));
        var journal = new Journal("long");
        journal.Write("new");
        Assert.Equal(expected, journal.Lines.Count);
        Assert.EndsWith("new", journal.Lines[^1]);
    }

    private static IEnumerable<Planned> EntriesOf(AndroidNotification device) =>
        device.GetNotificationEntries().Cast<AndroidNotification.Entry>()
            .Select(static entry => new Planned(entry.NotificationId, entry.RequestCode, entry.FireUnixTime));

    /// <summary>
    /// The list holds an ordinary offer too, so the client has to find the waiting time by the id
    /// of the entry and not by its position.
    /// </summary>
    private static OfferList Offers(int waitingTime) =>
        new() { ListData = [new() { UserOfferId = "7" }, new() { UserOfferId = LocalNotificationRegisterOffer.WaitingOfferId, WaitingTime = waitingTime }] };

    /// <summary>Opens the notification services for a player who has logged in with these options and has allowed notifications.</summary>
    private void Begin(UserOptionSettingsStruct option)
    {
        Open("""
            <Object name="Notifications"><APIReceiveHandler /><LocalNotificationService channelName="Tivane" /><RemoteNotificationService /></Object>
            <Object name="Registers"><APIReceiveHandler /><LocalNotificationRegisterStamina /><LocalNotificationRegisterOffer /></Object>
            """, "UI/Notifications.scene");
        // The services must be ready before the options arrive.
        FramesUntil(static () => LocalNotificationService.Instance.IsInitialized && RemoteNotificationService.Instance.IsInitialized);
        Receive(option);
        // Granting the permissions makes the client ask for the offers, and this empty list
        // answers that request. Without it the reply would still be the options record that
        // Receive has left in place.
        Server.Answer = _ => Reply(new OfferList());
        LocalNotificationService.Instance.RequestPermission();
        RemoteNotificationService.Instance.RequestPermission();
        FramesUntil(() => Server.Calls.Any(static call => call.Path == "/api/offer/collect"));
        FramesUntil(static () => !InputService.Instance.IsLocked);
        // The calls made while starting up are discarded, so each test sees only what its own
        // records cause.
        Frames(2);
        TakeJournal();
    }

    /// <summary>
    /// Delivers a record as the server would: as part of the reply to an arbitrary request, from
    /// which the receive handlers pass it on. Returns when the request has ended, so its effects
    /// can be checked at once. The record stays in place as the answer to later requests.
    /// </summary>
    private void Receive(BaseStruct record)
    {
        Server.Answer = _ => Reply(record);
        var step = APIService.Instance.Send("any", new EmptyStruct(), static _ => { });
        FramesUntil(() => step.HasEnded);
    }

    /// <summary>
    /// Packs a record into the envelope of the server. It runs once for each request, so
    /// CurrentTime is the server's time at that moment.
    /// </summary>
    private WebAnswer Reply(BaseStruct record)
    {
        var envelope = new APIStruct { CurrentTime = Now };
        envelope.SetStruct(record);
        envelope.SetStruct(new EmptyStruct());
        return new(envelope.GetSerialize());
    }

    /// <summary>Returns the calls that were recorded since the last time, without texts. Times are converted to the seconds until then.</summary>
    private string[] TakeJournal()
    {
        // A line has a time of 19 characters, a space and the call. A register call goes on with "
        // for ", the planned time and the texts, and the difference of the two times gives the
        // seconds. Lines that do not split into exactly two parts, such as unregister calls, are
        // returned whole without their time. A text that contains " for " would end up there too.
        var lines = Journal.Skip(read).Select(static line => line[20..].Split(" for ") is [var call, var planned]
            ? $"{call} in {(DateTime.Parse(planned[..19]) - DateTime.Parse(line[..19])).TotalSeconds} s"
            : line[20..]).ToArray();
        read = Journal.Count;
        return lines;
    }

    /// <summary>
    /// As a record it is compared by value, which lets the tests compare whole lists of entries
    /// with Assert.Equal.
    /// </summary>
    private sealed record Planned(string Id, int RequestCode, long UnixTime);
}
