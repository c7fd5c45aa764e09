namespace Tivane;

/// <summary>Where the player chooses who goes on stage, and begins the live.</summary>
public sealed class LiveSelectDeckView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public SelectMusicStruct? MusicStruct;
        public DifficultyType DifficultyType = DifficultyType.Normal;
        public SupportSelectSupporterStruct? SupporterStruct;

        /// <summary>The choice out of which the supporter was taken.</summary>
        public string SupporterListVersion = "";
    }
}
