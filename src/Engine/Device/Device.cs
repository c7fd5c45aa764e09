using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>Properties of the machine, and the services of its operating system that the game uses.</summary>
public sealed class Device
{
    /// <summary>Whether the game behaves as on a phone. True by default even on a desktop, because the game is made for phones.</summary>
    public bool IsPhone { get; set; } = true;

    /// <summary>Whether the game's window has the keyboard focus.</summary>
    public bool HasFocus
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var listener in Delegate.EnumerateInvocationList(FocusChanged)) Game.Guard(this, _ => listener(value));
        }
    } = true;

    /// <summary>Raised between two frames when <see cref="HasFocus"/> changes. The argument is the new value.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>Opens a web page in the player's browser. Does nothing by default, so that tests and runs open no browser.</summary>
    public Action<Uri> OpenPage { get; set; } = static _ => { };

    /// <summary>
    /// This service and the following ones are desktop replacements by default. A device that has the real service can set it here.
    /// </summary>
    public INotifications Notifications { get => field ??= new DesktopNotifications(); set; }

    public IPushMessages PushMessages { get => field ??= new DesktopPushMessages(); set; }

    public IPermissions Permissions { get => field ??= new DesktopPermissions(); set; }

    public IAttribution Attribution { get => field ??= new DesktopAttribution(); set; }

    public IPictures Pictures { get => field ??= new FolderPictures(); set; }

    /// <summary>Sells products of the game for money. Null if the device has no store.</summary>
    public IStore? Store { get; set; }

    /// <summary>Null if the game may not use any camera.</summary>
    public ICameras? Cameras { get; set; }

    public DeviceOrientation Orientation { get; set; }

    public string OperatingSystem => RuntimeInformation.OSDescription;

    public string Model => field ??= FirstLine("/sys/devices/virtual/dmi/id/product_name") ?? $"{RuntimeInformation.OSArchitecture} computer";

    public string Processor => field ??= ProcessorName() ?? $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>In megabytes.</summary>
    public int SystemMemory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Name of the graphics device. Empty until the window has been created.</summary>
    public string Graphics { get; set; } = "";

    /// <summary>
    /// Whether there is no graphics card, so that the processor does all drawing. Other work, such as sound, then often has to wait.
    /// </summary>
    public bool IsDrawnByProcessor => Graphics.StartsWith("llvmpipe", StringComparison.Ordinal) || Graphics.StartsWith("softpipe", StringComparison.Ordinal);

    /// <summary>In megabytes. If the graphics device has no memory of its own, this is the computer's memory.</summary>
    public int GraphicsMemory { get => field > 0 ? field : SystemMemory; set; }

    private static string? ProcessorName() => File.Exists("/proc/cpuinfo")
        ? File.ReadLines("/proc/cpuinfo").FirstOrDefault(line => line.StartsWith("model name"))?.Split(':', 2)[^1].Trim()
        : null;

    private static string? FirstLine(string path)
    {
        try
        {
            return File.Exists(path) && File.ReadLines(path).FirstOrDefault() is { Length: > 0 } line ? line.Trim() : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
