namespace Tivane;

/// <summary>A stored crash report. The names of its fields are the keys in the report file.</summary>
public sealed class CrashReport
{
    public string userId = "";

    /// <summary>When the error occurred, in Unix seconds by the device's clock.</summary>
    public string timestamp = "";
    public DeviceParameter device = new();

    /// <summary>The error message, with the names of the open views.</summary>
    public string data = "";
    public string version = "";
}
