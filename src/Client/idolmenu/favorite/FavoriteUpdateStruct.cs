namespace Tivane;

/// <summary>Makes a card the favourite.</summary>
public sealed class FavoriteUpdateStruct : BaseStruct
{
    public string UserCardId = "";
}
