namespace Tivane;

/// <summary>A song on one of its difficulties.</summary>
public sealed class PlaymusicStruct : BaseStruct
{
    public string PlaymusicId = "";
    public DifficultyType Difficulty;

    /// <summary>The stamina that it costs the player to play the song once.</summary>
    public int Stamina;

    /// <summary>How hard the song is on this difficulty, as a number that the player sees.</summary>
    public int Level;
    public UserPlaymusicRecordStruct UserPlaymusicRecord = new();
    public PlaymusicMissionList PlaymusicMissionList = new();

    public override string Key => PlaymusicId;
}

public sealed class PlaymusicList : BaseList<PlaymusicStruct>;
