using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace QIR.CORVANTE.LocalNotification.Android;

/// <summary>
/// Schedules notifications on Android, which identifies them by numbers only. An encrypted file stores which notification id has which number.
/// </summary>
public sealed class LocalNotification : ILocalNotification
{
    public const int MaxRequestCode = 100;

    private readonly string encryptKey;
    private readonly string encryptIv;
    private readonly EntryManager entryManager;

    /// <param name="encryptKey">
    /// Key text for the file of scheduled notifications. It must never change, or devices can't read the file any more and lose track of what they
    /// have scheduled.
    /// </param>
    /// <param name="encryptIv">Text of the initialisation vector for the same file.</param>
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

    /// <summary>
    /// Schedules a notification, or replaces the one with the same id. Does nothing when all <see cref="MaxRequestCode"/> numbers are in use.
    /// </summary>
    public void RegisterNotification(string notificationId, string title, string message, long fireUnixTime)
    {
        var requestCode = IssueRequestCode(notificationId);
        if (requestCode == 0) return;
        entryManager.Entries.RemoveAll(entry => entry.NotificationId == notificationId);
        entryManager.Entries.Add(new() { NotificationId = notificationId, FireUnixTime = fireUnixTime, RequestCode = requestCode });
        Save();
        // The device shows it by its own clock, which may be wrong.
        Native.Register(requestCode, title, message, fireUnixTime - TimeService.Instance.NowUnixTime + TimeService.Instance.RealUnixTime);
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

    /// <summary>Returns the number that the notification already has, or else the smallest free number; 0 when all are in use.</summary>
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

    /// <summary>Decrypts the notification file. Returns the bytes unchanged when that fails, because the file may be plain text.</summary>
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
        /// <summary>The number by which Android identifies the notification, from 1 to <see cref="MaxRequestCode"/>.</summary>
        public int RequestCode;
    }

    public sealed class EntryManager
    {
        public int Version = 1;
        public List<Entry> Entries = [];
    }
}
