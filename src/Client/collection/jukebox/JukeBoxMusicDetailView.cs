namespace Tivane;

public sealed class JukeBoxMusicDetailView : TivaneViewBase
{
    /// <summary>What follows a song, in the order in which the button offers it.</summary>
    public enum RepeatType
    {
        RepeatOff = 0,
        RepeatOne = 1,
        RepeatAll = 2,
    }
}
