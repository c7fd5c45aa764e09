namespace Tivane;

/// <summary>The music of a live at its difficulty.</summary>
public class LiveMusicStruct : BaseStruct
{
    /// <summary>Names the charts.</summary>
    public string MusicId = "";

    /// <summary>Names the sound.</summary>
    public string SoundSource = "";
    public string Icon = "";
    public string LiveStage = "";
    public string LiveFloor = "";
    public string Title = "";
    public AttributeType Attribute;

    /// <summary>When the chorus begins, in milliseconds.</summary>
    public int Chorus;
    public string Composer = "";
    public string Lyricist = "";
    public string Singer = "";
    public DifficultyType Difficulty;
    public int Level;
    public LiveScoreRankList? LiveScoreRankList;

    public override string Key => MusicId;
}
