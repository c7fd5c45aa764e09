namespace Tivane;

/// <summary>An item, and how many of it the player has. Name, description and GetDescription, which says how to get the item, are text ids.</summary>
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

    /// <summary>
    /// The strength of the effect: hundredths of a percent for ScoreUp and DropUp, milliseconds for DecisionConfirm. EffectValue2 isn't used.
    /// </summary>
    public int EffectValue;
    public int EffectValue2;

    /// <summary>When the item expires, in Unix seconds; <see cref="ConstList.MAX_UNIX_TIME"/> if it never does.</summary>
    public string EndAt = "";

    public override string Key => ItemId;
}

public sealed class UserItemList : BaseList<UserItemStruct>;
