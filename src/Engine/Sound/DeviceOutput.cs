using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>Output to the machine's default audio device, by SDL.</summary>
internal sealed unsafe class DeviceOutput : SoundOutput
{
    private readonly SDL_AudioDeviceID device;
    private GCHandle recording;

    private DeviceOutput(SDL_AudioDeviceID device)
    {
        this.device = device;
        SDL_AudioSpec format;
        int portion;
        Portion = SDL_GetAudioDeviceFormat(device, &format, &portion) && format.freq > 0 ? (double)portion * Sound.Rate / format.freq : Sound.Rate / 50;
    }

    public override double Portion { get; }

    /// <summary>
    /// While a recording is set, SDL's audio thread runs C# code (<see cref="Copy"/>). A garbage collection can then interrupt the sound, which is
    /// acceptable while measuring.
    /// </summary>
    public override SoundRecording? Recording
    {
        get => base.Recording;
        set
        {
            SDL_SetAudioPostmixCallback(device, null, 0);
            if (recording.IsAllocated) recording.Free();
            base.Recording = value;
            if (value is null) return;
            recording = GCHandle.Alloc(value);
            SDL_SetAudioPostmixCallback(device, &Copy, GCHandle.ToIntPtr(recording));
        }
    }

    /// <summary>Opens the default audio device. Returns null if the machine has none.</summary>
    /// <param name="isPatient">
    /// Whether to use a larger device buffer. Sounds are heard 20 ms later, but don't break off while the processor is busy.
    /// </param>
    public static DeviceOutput? Open(bool isPatient)
    {
        if (isPatient && SDL_GetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES) is null) SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        // Without a sound card, SDL's ALSA driver prints five lines of errors, so only the other drivers are tried.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd") && SDL_GetHint(SDL_HINT_AUDIO_DRIVER) is null)
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        var format = SoundStream.Format;
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format);
        if (device != 0) return new(device);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return null;
    }

    public override void Add(SoundStream stream) => SDL_BindAudioStream(device, stream.Handle);

    public override bool Take(double now) => false;

    public override void Dispose()
    {
        Recording = null;
        SDL_CloseAudioDevice(device);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Copy(nint target, SDL_AudioSpec* format, float* samples, int size) =>
        ((SoundRecording)GCHandle.FromIntPtr(target).Target!).Add(new(samples, size / sizeof(float)), Game.Sound.Now);
}
