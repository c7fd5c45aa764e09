namespace Tivane;

/// <summary>Ids of the player's cards that can be enhanced now. The client requests them by sending this record with an empty list.</summary>
public sealed class EnhanceableUserCardIdListStruct : BaseStruct
{
    public List<string> UserCardIds = [];
}
