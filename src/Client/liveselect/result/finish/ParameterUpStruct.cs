namespace Tivane;

/// <summary>The increase of a deck's strength in one attribute. No screen shows this record.</summary>
public sealed class ParameterUpStruct : BaseStruct
{
    public AttributeType Attribute;
    public string Name = "";
    public int UpValue;
}

public sealed class ParameterUpList : BaseList<ParameterUpStruct>;
