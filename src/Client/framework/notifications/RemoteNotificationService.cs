using System.Collections;
using System.Text.RegularExpressions;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Receives push notifications. Subscribes to one topic for each kind of notification that the player has switched on in the options.
/// </summary>
public sealed partial class RemoteNotificationService : SingletonComponent<RemoteNotificationService>
{
    private readonly Dictionary<NotificationType, bool> notificationSettings = [];
    private UserOptionSettingsStruct? option;

    /// <summary>Whether <see cref="RequestPermission"/> has been called on a device that can receive push notifications.</summary>
    private bool isReady;

    /// <summary>The kinds of push notifications. The name of each, in lower case, is the end of the topic's name.</summary>
    public enum NotificationType
    {
        Event = 0,
    }

    /// <summary>The token by which the push service identifies this device. Empty until it has been received.</summary>
    public string Token { get; private set; } = "";

    public void RequestPermission()
    {
        if (!IsInitialized || isReady) return;
        isReady = true;
        var messages = Game.Device.PushMessages;
        messages.RegistersAtStart = false;
        messages.TokenReceived += OnTokenReceived;
        messages.MessageReceived += OnMessageReceived;
        SetNotificationSettings();
    }

    /// <summary>Converts a name to lower snake case: PlayerRank10Up becomes player_rank_10_up.</summary>
    public static string ConvertLowerSnake(string word)
    {
        foreach (var border in (Regex[])[LetterThenDigits(), DigitsThenLetter(), CapitalsThenWord(), SmallThenCapital()]) word = border.Replace(word, "$1_$2");
        return word.ToLowerInvariant();
    }

    protected override IEnumerator OnInitialize()
    {
        Get<APIReceiveHandler>()!.AddReceiver(new APIReceiver<UserOptionSettingsStruct> { OnReceive = OnUserOptionSettingsUpdate });
        var check = Game.Device.PushMessages.CheckAvailability();
        // On a device that can't receive push notifications, this never ends and the service is never ready. Nothing waits for it.
        yield return Wait.Until(() => check is { IsCompletedSuccessfully: true, Result: true });
    }

    protected override void OnFinalize()
    {
        if (!isReady) return;
        Game.Device.PushMessages.TokenReceived -= OnTokenReceived;
        Game.Device.PushMessages.MessageReceived -= OnMessageReceived;
    }

    private static string GetNotificationTypeString(NotificationType notificationType) =>
        $"{ConvertLowerSnake(nameof(NotificationType))}_{notificationType.ToString().ToLowerInvariant()}";

    [GeneratedRegex("([A-Za-z])([0-9]+)")]
    private static partial Regex LetterThenDigits();

    [GeneratedRegex("([0-9]+)([A-Za-z])")]
    private static partial Regex DigitsThenLetter();

    [GeneratedRegex("([A-Z]+)([A-Z][a-z])")]
    private static partial Regex CapitalsThenWord();

    [GeneratedRegex("([a-z]+)([A-Z])")]
    private static partial Regex SmallThenCapital();

    private void OnUserOptionSettingsUpdate(UserOptionSettingsStruct received)
    {
        option = received;
        SetNotificationSettings();
    }

    private void SetNotificationSettings()
    {
        if (isReady && option is not null) SetNotificationSettings(NotificationType.Event, option.WasNotifyWhenEvent);
    }

    private void SetNotificationSettings(NotificationType notificationType, bool enable)
    {
        if (notificationSettings.TryGetValue(notificationType, out var present) && present == enable) return;
        notificationSettings[notificationType] = enable;
        var topic = GetNotificationTypeString(notificationType);
        if (enable) Game.Device.PushMessages.Subscribe(topic);
        else Game.Device.PushMessages.Unsubscribe(topic);
    }

    private void OnTokenReceived(string token) => Token = token;

    private void OnMessageReceived(string message) { }
}
