namespace Tivane;

/// <summary>
/// Base of every record that the client and the game server exchange: its public fields are what is sent, in their order.
/// </summary>
public abstract class BaseStruct
{
    public StatusCode StatusCode;

    /// <summary>Tells the elements of a list apart: their id fields, joined with "_".</summary>
    public virtual string Key => "";
}
