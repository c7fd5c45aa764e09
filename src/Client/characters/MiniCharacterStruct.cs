namespace Tivane;

/// <summary>An idol who is shown as a small figure, in the given dress.</summary>
public sealed class MiniCharacterStruct : BaseStruct
{
    public string CharacterId = "";
    public string DressId = "";

    /// <summary>Motions from which one is chosen by chance when the player taps the figure.</summary>
    public MotionList? MotionList;

    public override string Key => $"{CharacterId}_{DressId}";
}

public sealed class MiniCharacterList : BaseList<MiniCharacterStruct>;
