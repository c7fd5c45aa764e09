namespace Tivane.Engine;

/// <summary>Plays cues by name, whichever registered sheet holds them.</summary>
public sealed class CueSource : Component
{
    public CuePlayer Player { get; } = new();

    public string CueName { get; set; } = "";

    public float Volume
    {
        get => Player.Volume;
        set => Player.Volume = value;
    }

    public float Pitch
    {
        get => Player.Pitch;
        set => Player.Pitch = value;
    }

    public bool Loop
    {
        get => Player.Loop;
        set => Player.Loop = value;
    }

    /// <summary>Where in the cue the next starts begin, in milliseconds.</summary>
    public long StartTime
    {
        get => Player.StartTime;
        set => Player.StartTime = value;
    }

    /// <summary>Asks for the device's quickest way out, where it has several.</summary>
    public bool IsLowLatency { get; set; }

    public Playback Play(string cueName) => default;

    public void Stop() => Player.Stop();

    public void Pause(bool isPaused) => Player.Pause(isPaused);
}
