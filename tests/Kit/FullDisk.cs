namespace Tivane.Tests;

internal static class FullDisk
{
    /// <summary>Lets whoever writes to a path meet a full disk. False where no device acts as one: only Linux has that.</summary>
    public static bool TryPut(string path)
    {
        if (OperatingSystem.IsLinux()) File.CreateSymbolicLink(path, "/dev/full");
        return OperatingSystem.IsLinux();
    }
}
