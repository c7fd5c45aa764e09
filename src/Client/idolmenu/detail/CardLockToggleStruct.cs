namespace Tivane;

/// <summary>Asks for a card to be locked or unlocked.</summary>
public sealed class CardLockToggleStruct : BaseStruct
{
    public string UserCardId = "";

    /// <summary>As it is to be.</summary>
    public bool IsLock;

    public CardLockToggleStruct() { }

    public CardLockToggleStruct(string userCardId, bool isLock) => (UserCardId, IsLock) = (userCardId, isLock);
}
