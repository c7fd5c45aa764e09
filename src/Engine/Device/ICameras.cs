namespace Tivane.Engine;

/// <summary>The cameras of the device.</summary>
public interface ICameras
{
    /// <summary>
    /// Opens the first camera, with about this image size in pixels. Returns null if there is no camera or another program is using it.
    /// </summary>
    ICamera? Open(int width, int height, int framesPerSecond);
}

/// <summary>An open camera. Disposing it closes the camera.</summary>
public interface ICamera : IDisposable
{
    /// <summary>Returns the newest image, or null if there is no new one since the last call.</summary>
    /// <param name="old">An image that the caller no longer needs. Its memory may be used for the new one.</param>
    DevicePicture? Take(DevicePicture? old);
}
