/*
 * Opens the first camera that SDL lists and copies its frames into RGBA pictures. A successful
 * Open leaves SDL's camera subsystem started until the returned camera is disposed. In between,
 * the caller polls Take, which returns null while no new frame is ready.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>
/// The cameras of a computer, accessed by SDL. The operating system may ask the player for permission; until the player agrees, there are no images.
/// </summary>
public sealed unsafe class SystemCameras : ICameras
{
    public ICamera? Open(int width, int height, int framesPerSecond)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA)) return null;
        using var cameras = SDL_GetCameras();
        var wanted = new SDL_CameraSpec
        {
            format = SDL_PIXELFORMAT_RGBA32,
            width = width,
            height = height,
            framerate_numerator = framesPerSecond,
            framerate_denominator = 1,
        };
        var camera = cameras is { Count: > 0 } ? SDL_OpenCamera(cameras[0], &wanted) : null;
        if (camera != null) return new SystemCamera(camera);
        // SDL counts the starts of a subsystem, so a failed attempt has to give back its own.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA);
        return null;
    }

    private sealed class SystemCamera(SDL_Camera* camera) : ICamera
    {
        private bool isClosed;

        public DevicePicture? Take(DevicePicture? old)
        {
            ulong time;
            var frame = isClosed ? null : SDL_AcquireCameraFrame(camera, &time);
            if (frame == null) return null;
            // An old picture of the same size is overwritten, which saves an allocation per frame:
            // 640 x 480 takes 1,228,800 bytes.
            var picture = old?.Width == frame->w && old.Height == frame->h ? old : new(frame->w, frame->h, new byte[frame->w * frame->h * 4]);
            // SDL may pad rows, so pitch can exceed w * 4, while the picture's rows are packed.
            for (var row = 0; row < frame->h; row++) Marshal.Copy(frame->pixels + row * frame->pitch, picture.Pixels, row * frame->w * 4, frame->w * 4);
            SDL_ReleaseCameraFrame(camera, frame);
            return picture;
        }

        public void Dispose()
        {
            // A second quit would take away the start that another open camera relies on.
            if (isClosed) return;
            isClosed = true;
            SDL_CloseCamera(camera);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA);
        }
    }
}
