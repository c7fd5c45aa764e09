namespace Tivane;

/// <summary>Base of all records that client and game server exchange. The public fields are sent, in the order of their declaration.</summary>
public abstract class BaseStruct
{
    public StatusCode StatusCode;

    /// <summary>Identifies the record among the elements of a list: the values of its id fields, joined with "_".</summary>
    public virtual string Key => "";
}
