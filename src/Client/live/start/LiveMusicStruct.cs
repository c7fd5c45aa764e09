namespace Tivane;

/// <summary>The song of a live at the chosen difficulty.</summary>
public class LiveMusicStruct : BaseStruct
{
    /// <summary>Id of the song in the names of its timeline files, such as the chart.</summary>
    public string MusicId = "";

    /// <summary>Id of the song in the name of its sound file.</summary>
    public string SoundSource = "";

    /// <summary>Id of the song's jacket picture.</summary>
    public string Icon = "";

    /// <summary>Id of the stage in the paths of its pictures.</summary>
    public string LiveStage = "";
    public string LiveFloor = "";
    public string Title = "";
    public AttributeType Attribute;

    /// <summary>Time of the song at which the chorus begins, in milliseconds.</summary>
    public int Chorus;
    public string Composer = "";
    public string Lyricist = "";
    public string Singer = "";
    public DifficultyType Difficulty;
    public int Level;
    public LiveScoreRankList? LiveScoreRankList;

    public override string Key => MusicId;
}
