using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace QIR.CORVANTE.LocalNotification.Android;

/// <summary>
/// The system knows notifications by numbers only. Which of ours has which number is kept in an encrypted file that follows every change.
/// </summary>
public sealed class LocalNotification : ILocalNotification
{
    public const int MaxRequestCode = 100;

    private readonly string encryptKey;
    private readonly string encryptIv;
    private readonly EntryManager entryManager;

    /// <param name="encryptKey">Key text of the file. It can never change, or the devices forget what they have scheduled.</param>
    /// <param name="encryptIv">Its IV text.</param>
    public LocalNotification(string encryptKey, string encryptIv)
    {
        (this.encryptKey, this.encryptIv) = (encryptKey, encryptIv);
        entryManager = Load();
    }

    public static string DataPath => $"{Game.Storage.Folder}/notifications";

    private static INotifications Native => Game.Device.Notifications;

    public void ClearBadge() { }

    public void RequestPermission() { }

    public void RegisterChannel(string channelName) => Native.RegisterChannel(channelName);

    /// <summary>Does nothing when all numbers are taken.</summary>
    public void RegisterNotification(string notificationId, string title, string message, long fireUnixTime)
    {
        var requestCode = IssueRequestCode(notificationId);
        if (requestCode == 0) return;
        entryManager.Entries.RemoveAll(entry => entry.NotificationId == notificationId);
        entryManager.Entries.Add(new() { NotificationId = notificationId, FireUnixTime = fireUnixTime, RequestCode = requestCode });
        Save();
        Native.Register(requestCode, title, message, fireUnixTime);
    }

    public void UnregisterNotification(string notificationId)
    {
        if (entryManager.Entries.Find(entry => entry.NotificationId == notificationId) is not { } scheduled) return;
        Native.Unregister(scheduled.RequestCode);
        entryManager.Entries.RemoveAll(entry => entry.NotificationId == notificationId);
        Save();
    }

    public void UnregisterNotifications()
    {
        Native.UnregisterAll();
        entryManager.Entries.Clear();
        Save();
    }

    public LocalNotificationEntry[] GetNotificationEntries() => [.. entryManager.Entries];

    /// <summary>The number that the notification has, or the smallest free one; 0 when there is none.</summary>
    private int IssueRequestCode(string notificationId) =>
        entryManager.Entries.Find(entry => entry.NotificationId == notificationId)?.RequestCode
            ?? Enumerable.Range(1, MaxRequestCode).FirstOrDefault(code => entryManager.Entries.TrueForAll(entry => entry.RequestCode != code));

    private EntryManager Load()
    {
        try
        {
            if (File.Exists(DataPath) && FieldJson.Read<EntryManager>(Decrypt(File.ReadAllBytes(DataPath))) is { } stored)
            {
                stored.Entries.RemoveAll(static entry => entry is null);
                return stored;
            }
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Game.Log.Warning($"Scheduled notifications can't be read, so they are forgotten: {exception.Message}");
        }
        return new();
    }

    /// <summary>What doesn't decrypt may be plain text.</summary>
    private byte[] Decrypt(byte[] bytes)
    {
        try
        {
            return EncryptHelper.Decrypt(bytes, encryptKey, encryptIv) ?? bytes;
        }
        catch (CryptographicException)
        {
            return bytes;
        }
    }

    private void Save()
    {
        var now = TimeService.Instance.NowUnixTime;
        entryManager.Entries.RemoveAll(entry => entry.FireUnixTime < now);
        try
        {
            Storage.Write(DataPath, EncryptHelper.Encrypt(Encoding.UTF8.GetBytes(FieldJson.Write(entryManager)), encryptKey, encryptIv));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Game.Log.Warning($"Scheduled notifications can't be saved: {exception.Message}");
        }
    }

    public sealed class Entry : LocalNotificationEntry
    {
        /// <summary>From 1 to <see cref="MaxRequestCode"/>.</summary>
        public int RequestCode;
    }

    public sealed class EntryManager
    {
        public int Version = 1;
        public List<Entry> Entries = [];
    }
}
