namespace Tivane;

public sealed class UserDeckSlotStruct : BaseStruct
{
    public int SlotIndex;

    /// <summary>Empty or "0" in an empty slot.</summary>
    public string UserCardId = "";

    public override string Key => SlotIndex.ToString();
}

public sealed class UserDeckSlotList : BaseList<UserDeckSlotStruct>;
