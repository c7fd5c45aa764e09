namespace Tivane;

/// <summary>Chooses a song by its cue sheet. What stands behind a # is for the reader.</summary>
public sealed class SoundDropDown : DebugPicker
{
    [FromScene] private List<string> SoundCueNames = [];

    /// <summary>The number of the chart that is being worked on.</summary>
    [FromScene] public int Param { get; private set; }

    public string GetSoundCueName() => Shown;

    public void SetSoundCueName(string name, int param) => (Shown, Param) = (name, param);

    protected override void OnCreate() => Add(SoundCueNames);
}
