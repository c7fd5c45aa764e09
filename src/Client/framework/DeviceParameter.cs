namespace Tivane;

/// <summary>The device as a crash report describes it; the names are the report's keys.</summary>
public sealed class DeviceParameter
{
    public string os = "";
    public string platform_type = "";
    public string binary_type = "";
    public string device_model = "";
    public string graphics_device = "";
    public string processor_type = "";
    public int graphics_memory;
    public int system_memory;
}
