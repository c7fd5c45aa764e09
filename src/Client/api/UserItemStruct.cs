namespace Tivane;

/// <summary>How many the player has of an item. Name and descriptions are text ids.</summary>
public sealed class UserItemStruct : BaseStruct
{
    public string ItemId = "";
    public ItemCategory Category;
    public string Name = "";
    public string Description = "";
    public string GetDescription = "";
    public int Quantity;
    public AttributeType Attribute;
    public ItemEffectType EffectType;
    public int EffectValue;
    public int EffectValue2;

    /// <summary>Until when it can be used, in Unix seconds.</summary>
    public string EndAt = "";

    public override string Key => ItemId;
}

public sealed class UserItemList : BaseList<UserItemStruct>;
