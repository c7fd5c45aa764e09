namespace Tivane;

/// <summary>Which platform's part this run plays: the Android phone's, unless a launch option chooses another.</summary>
public static class PlatformHelper
{
    public static PlatformType PlatformType { get; set; } = PlatformType.Android;

    public static BinaryType BinaryType => PlatformType switch
    {
        PlatformType.WebGl => BinaryType.QirPc,
        PlatformType.Ios => BinaryType.AppStore,
        _ => BinaryType.GooglePlay,
    };

    /// <summary>Names the platform's folder on the content server.</summary>
    public static string PlatformTypeString => PlatformType.ToString();

    public static DeviceParameter GetDeviceParameter() => new()
    {
        os = Game.Device.OperatingSystem,
        platform_type = PlatformTypeString,
        binary_type = BinaryType.ToString(),
        device_model = Game.Device.Model,
        graphics_device = Game.Device.Graphics,
        processor_type = Game.Device.Processor,
        graphics_memory = Game.Device.GraphicsMemory,
        system_memory = Game.Device.SystemMemory,
    };
}
