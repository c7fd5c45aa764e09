namespace Tivane;

/// <summary>Tells the server whether the player likes a post.</summary>
public sealed class SnsContentUpdateStruct(string snsId, bool isPressed) : BaseStruct
{
    public string SnsId = snsId;
    public bool IsPressed = isPressed;

    public SnsContentUpdateStruct() : this("", false) { }

    public override string Key => SnsId;
}

public sealed class SnsContentUpdateList : BaseList<SnsContentUpdateStruct>;
