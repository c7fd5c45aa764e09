namespace Tivane;

/// <summary>By how much one of a unit's strengths has grown.</summary>
public sealed class ParameterUpStruct : BaseStruct
{
    public AttributeType Attribute;
    public string Name = "";
    public int UpValue;
}

public sealed class ParameterUpList : BaseList<ParameterUpStruct>;
