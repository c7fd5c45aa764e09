namespace Tivane;

/// <summary>
/// The platform as which this run of the game behaves: Android, unless a launch option selects another. <see cref="QIR.CORVANTE.PlatformHelper"/>
/// only distinguishes phones from the browser version.
/// </summary>
public static class PlatformHelper
{
    public static PlatformType PlatformType => ClientOptions.Instance.Platform;

    public static BinaryType BinaryType => PlatformType switch
    {
        PlatformType.WebGl => BinaryType.QirPc,
        PlatformType.Ios => BinaryType.AppStore,
        _ => BinaryType.GooglePlay,
    };

    /// <summary>The name of the platform. The content server has a folder with this name.</summary>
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
