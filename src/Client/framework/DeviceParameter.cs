namespace Tivane;

/// <summary>Describes the device in a crash report. The names of the fields are the keys in the report file.</summary>
public sealed class DeviceParameter
{
    public string os = "";
    public string platform_type = "";
    public string binary_type = "";
    public string device_model = "";
    public string graphics_device = "";
    public string processor_type = "";

    // Both in megabytes.
    public int graphics_memory;
    public int system_memory;
}
