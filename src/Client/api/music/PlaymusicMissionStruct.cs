namespace Tivane;

/// <summary>A goal that the player can reach with a song, and the item that is the reward for it.</summary>
public sealed class PlaymusicMissionStruct : BaseStruct
{
    public PlaymusicMissionType MissionType;

    /// <summary>The rank that the player gets in the song by reaching this goal. There is one rank for each <see cref="MissionType"/>.</summary>
    public RankType RankType;
    public int NeedValue;

    /// <summary>The id of the reward item, which is also the name of its picture.</summary>
    public string Icon = "";
    public int Quantity;

    /// <summary>Text ids of the name and description of the reward item.</summary>
    public string Name = "", Description = "";

    public override string Key => $"{MissionType}_{RankType}_{NeedValue}";

    /// <summary>Whether the player's best results reach this goal. No goal counts as reached until the song has been cleared once.</summary>
    public bool IsReachedWith(UserPlaymusicRecordStruct best) => best.AttainsCount > 0 && NeedValue <= MissionType switch
    {
        PlaymusicMissionType.Score => best.MaxScore,
        PlaymusicMissionType.Combo => best.MaxCombo,
        _ => best.AttainsCount,
    };
}

public sealed class PlaymusicMissionList : BaseList<PlaymusicMissionStruct>;

public enum PlaymusicMissionType
{
    Score = 1,
    Combo = 2,
    Attains = 3,
}
