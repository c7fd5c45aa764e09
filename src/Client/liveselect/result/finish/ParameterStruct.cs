namespace Tivane;

/// <summary>The strength of a deck in one attribute. No screen shows this record.</summary>
public sealed class ParameterStruct : BaseStruct
{
    public AttributeType Attribute;
    public string Name = "";
    public int Parameter;
}

public sealed class ParameterList : BaseList<ParameterStruct>;
