namespace Tivane;

public sealed class UserDeckSlotStruct : BaseStruct
{
    public int SlotIndex;

    /// <summary>The id of the player's card in this slot; empty or "0" if there is none.</summary>
    public string UserCardId = "";

    public override string Key => SlotIndex.ToString();
}

public sealed class UserDeckSlotList : BaseList<UserDeckSlotStruct>;
