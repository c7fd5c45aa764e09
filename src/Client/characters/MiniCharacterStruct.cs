namespace Tivane;

/// <summary>An idol who appears as a small figure.</summary>
public sealed class MiniCharacterStruct : BaseStruct
{
    public string CharacterId = "";
    public string DressId = "";

    /// <summary>What she may do when she is tapped.</summary>
    public MotionList? MotionList;

    public override string Key => $"{CharacterId}_{DressId}";
}

public sealed class MiniCharacterList : BaseList<MiniCharacterStruct>;
