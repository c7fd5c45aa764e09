namespace Tivane.Tests;

internal static class FullDisk
{
    /// <summary>
    /// Makes every write to the given path fail as on a full disk. Returns false if the system has no device for that: only Linux has one.
    /// </summary>
    public static bool TrySimulateAt(string path)
    {
        if (OperatingSystem.IsLinux()) File.CreateSymbolicLink(path, "/dev/full");
        return OperatingSystem.IsLinux();
    }
}
