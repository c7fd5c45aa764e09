namespace Tivane;

/// <summary>Drop-down that selects a song by its cue sheet. In an option, the text after a # is only a note for the reader.</summary>
public sealed class SoundDropDown : DebugPicker
{
    [FromScene] private List<string> SoundCueNames = [];

    /// <summary>Difficulty of the chart to be played, as a number.</summary>
    [FromScene] public int Param { get; private set; }

    public string GetSoundCueName() => Shown;

    public void SetSoundCueName(string name, int param) => (Shown, Param) = (name, param);

    protected override void OnCreate() => Add(SoundCueNames);
}
