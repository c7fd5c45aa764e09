namespace Tivane;

/// <summary>Request to make a card the player's favourite.</summary>
public sealed class FavoriteUpdateStruct : BaseStruct
{
    public string UserCardId = "";
}
