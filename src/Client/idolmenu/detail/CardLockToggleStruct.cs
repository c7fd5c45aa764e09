namespace Tivane;

/// <summary>Request to lock or unlock a card. Locked cards can't be traded in for medals.</summary>
public sealed class CardLockToggleStruct : BaseStruct
{
    public string UserCardId = "";

    /// <summary>Whether the card is to be locked. False unlocks it.</summary>
    public bool IsLock;

    public CardLockToggleStruct() { }

    public CardLockToggleStruct(string userCardId, bool isLock) => (UserCardId, IsLock) = (userCardId, isLock);
}
