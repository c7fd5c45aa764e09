namespace Tivane.Engine;

/// <summary>Plays cues by name from the loaded cue sheets (<see cref="CueSheets"/>).</summary>
public sealed class CueSource : Component
{
    public CuePlayer Player { get; } = new();

    public string CueName { get; set; } = "";

    /// <summary>Name of the only sheet to search for cues. Empty: all loaded sheets are searched.</summary>
    public string SheetName { get; set; } = "";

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

    /// <summary>Position in the cue at which playing begins, in milliseconds. Applies to cues started from now on.</summary>
    public long StartTime
    {
        get => Player.StartTime;
        set => Player.StartTime = value;
    }

    public Playback Play(string cueName)
    {
        CueName = cueName;
        Player.SetCue(SheetName.Length > 0 ? Game.Sound.Sheets.Find(SheetName)?.Find(cueName) : Game.Sound.Sheets.FindCue(cueName));
        return Player.Start();
    }

    public void Stop() => Player.Stop();

    public void Pause(bool isPaused) => Player.Pause(isPaused);

    protected override void OnDestroy() => Player.StopAtOnce();
}
