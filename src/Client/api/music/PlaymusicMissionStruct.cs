namespace Tivane;

/// <summary>What is to be reached with a song, and what that brings.</summary>
public sealed class PlaymusicMissionStruct : BaseStruct
{
    public PlaymusicMissionType MissionType;
    public RankType RankType;
    public int NeedValue;

    /// <summary>The item that it brings.</summary>
    public string Icon = "";
    public int Quantity;

    /// <summary>Text ids of that item.</summary>
    public string Name = "", Description = "";

    public override string Key => $"{MissionType}_{RankType}_{NeedValue}";

    /// <summary>Nothing counts before the first clear.</summary>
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
