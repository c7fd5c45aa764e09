namespace Tivane;

/// <summary>One of a unit's strengths.</summary>
public sealed class ParameterStruct : BaseStruct
{
    public AttributeType Attribute;
    public string Name = "";
    public int Parameter;
}

public sealed class ParameterList : BaseList<ParameterStruct>;
