namespace Tivane;

/// <summary>One stored report; the names are those in its file.</summary>
public sealed class CrashReport
{
    public string userId = "";

    /// <summary>By the device's clock, in Unix seconds.</summary>
    public string timestamp = "";
    public DeviceParameter device = new();
    public string data = "";
    public string version = "";
}
