namespace Tivane;

/// <summary>What there is to reach with a song.</summary>
public sealed class LiveMissionPopupView : TivaneViewBase
{
    public sealed class LiveSelectContext : TivaneViewContext
    {
        public DifficultyType DifficultyType;
        public SelectMusicStruct? SelectMusicStruct;
    }
}
