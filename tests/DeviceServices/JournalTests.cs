/*
 * Plays the game against the test server and reads the journals of the desktop notifications and
 * push messages to see what the client registered. Requests go out through Send, which runs the
 * game until the reply has been handled, so the journals can be checked right after it.
 */
using QIR.CORVANTE;
using Tivane.Tests.Home;

namespace Tivane.Tests.DeviceServices;

/// <summary>Checks which notifications and push topics the client registers on the device while the player plays and changes the options.</summary>
public sealed class JournalTests : PlayedGame
{
    private IReadOnlyList<string> Notifications => ((DesktopNotifications)Loop.Device.Notifications).Journal.Lines;

    [Fact]
    public void Notifications_and_push_topics_on_the_device_follow_stamina_and_options()
    {
        GoHome();
        Until(() => Notifications.Any(static line =>
            line.EndsWith($": {LanguageService.Instance.Text("LocalNotification003")} / {LanguageService.Instance.Text("LocalNotification004")}")));
        Assert.DoesNotContain(Notifications, static line => line.Contains("Full of Energy"));
        // Starting a live uses stamina, so from here on there is a time at which it will be full
        // again. Before this the journal must not mention it.
        Send("live/livestartstructnew", new LiveStartStruct("6100000014", new(1), new(), isAuto: false, LiveBoostType.None));
        Assert.Contains("Full of Energy", Notifications[^1]);
        // The notification becomes due while the game is running, which shows it.
        Frames(180 * 14 - 5, 1);
        Driver.Expect("\"Full of Energy\"");

        Send("deck/collectdeckselectdeck", new DeckSelectDisplayStruct());
        Send("live/livestartstructnew", new LiveStartStruct("6100000014", new(1), new(), isAuto: false, LiveBoostType.None));
        // The request names only the platform and leaves the options at their defaults, which are
        // off. Both planned notifications are therefore cancelled and the push topic is given up.
        Send("setting/update", new UpdateUserOptionSettingsStruct(PlatformType.Android));
        Assert.Equal(2, Notifications.TakeLast(2).Count(static line => line.Contains("unregister")));
        var topics = ((DesktopPushMessages)Loop.Device.PushMessages).Journal.Lines;
        // A journal line starts with a date and a time, so its third word is the call.
        Assert.Equal(["subscribe", "unsubscribe"], topics.Select(static line => line.Split(' ')[2]));
    }

    [Fact]
    public void A_notification_planned_before_the_texts_of_the_server_arrive_has_its_words_too()
    {
        // This has to come before GoHome, so that the player logs in with stamina missing and the
        // notification is planned during the login.
        Server.Switches.Set("player regular Growth.Stamina=50");
        GoHome();
        Assert.Contains(Notifications, static line => line.EndsWith(": Full of Energy / Your stamina is full again. The stage is waiting!"));
    }

    private void Send<T>(string endPoint, T request) where T : BaseStruct
    {
        var isDone = false;
        APIService.Instance.Send(endPoint, request, _ => isDone = true);
        Until(() => isDone);
    }
}
