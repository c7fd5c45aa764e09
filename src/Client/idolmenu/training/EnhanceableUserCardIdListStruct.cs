namespace Tivane;

/// <summary>The cards that can be enhanced now. Asked for empty.</summary>
public sealed class EnhanceableUserCardIdListStruct : BaseStruct
{
    public List<string> UserCardIds = [];
}
