namespace Tivane.Engine;

/// <summary>A simulated camera that always shows the same image file. For machines without a camera.</summary>
public sealed class PictureCameras(string path) : ICameras
{
    public ICamera? Open(int width, int height, int framesPerSecond) =>
        DevicePicture.Read(path, Math.Max(width, height)) is { } picture ? new PictureCamera(picture, 1.0 / framesPerSecond) : null;

    private sealed class PictureCamera(DevicePicture picture, double interval) : ICamera
    {
        private double nextAt;

        public DevicePicture? Take(DevicePicture? old)
        {
            if (Game.Time.RealNow < nextAt) return null;
            nextAt = Game.Time.RealNow + interval;
            return picture;
        }

        public void Dispose() { }
    }
}
