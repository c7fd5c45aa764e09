using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>What machine this is, and what the game can ask of it.</summary>
public sealed class Device
{
    /// <summary>The game is made for phones, and a desktop plays the part of one unless it is told otherwise.</summary>
    public bool IsPhone { get; set; } = true;

    /// <summary>False while the player is busy with another program.</summary>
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

    /// <summary>Hands over the new <see cref="HasFocus"/>, between frames.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>Opens a page in the player's browser; does nothing where there is none.</summary>
    public Action<Uri> OpenPage { get; set; } = static _ => { };

    /// <summary>What a desktop only plays can be put in its place by a device that has it.</summary>
    public INotifications Notifications { get => field ??= new DesktopNotifications(); set; }

    public IPushMessages PushMessages { get => field ??= new DesktopPushMessages(); set; }

    public IPermissions Permissions { get => field ??= new DesktopPermissions(); set; }

    public IAttribution Attribution { get => field ??= new DesktopAttribution(); set; }

    public IPictures Pictures { get => field ??= new FolderPictures(); set; }

    /// <summary>Sells the game's goods for money. None until there is one.</summary>
    public IStore? Store { get; set; }

    /// <summary>None where the game is not to look through any.</summary>
    public ICameras? Cameras { get; set; }

    public DeviceOrientation Orientation { get; set; }

    public string OperatingSystem => RuntimeInformation.OSDescription;

    public string Model => field ??= FirstLine("/sys/devices/virtual/dmi/id/product_name") ?? $"{RuntimeInformation.OSArchitecture} computer";

    public string Processor => field ??= ProcessorName() ?? $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>In megabytes.</summary>
    public int SystemMemory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>The graphics device's name, once the window has one.</summary>
    public string Graphics { get; set; } = "";

    /// <summary>There is no graphics card: the processor draws, and all else waits for it again and again.</summary>
    public bool IsDrawnByProcessor => Graphics.StartsWith("llvmpipe", StringComparison.Ordinal) || Graphics.StartsWith("softpipe", StringComparison.Ordinal);

    /// <summary>In megabytes. A device without memory of its own draws in the computer's.</summary>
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
