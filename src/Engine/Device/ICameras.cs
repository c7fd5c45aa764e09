namespace Tivane.Engine;

/// <summary>The cameras that the device has.</summary>
public interface ICameras
{
    /// <summary>Opens the first one, for pictures of about this size. None when there is none, or when it is in use elsewhere.</summary>
    ICamera? Open(int width, int height, int framesPerSecond);
}

/// <summary>A camera at work, until it is disposed.</summary>
public interface ICamera : IDisposable
{
    /// <summary>The newest picture. None when no new one has come since the last call.</summary>
    /// <param name="old">A picture that nobody needs any more; its memory may be used again.</param>
    DevicePicture? Take(DevicePicture? old);
}
