namespace Tivane;

/// <summary>Where the player chooses who helps in a live.</summary>
public sealed class LiveSelectSupporterView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public SelectMusicStruct? MusicStruct;
        public DifficultyType DifficultyType;
    }
}
