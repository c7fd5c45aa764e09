namespace QIR.CORVANTE;

/// <summary>What the events and handlers of a view that closes are told.</summary>
public class ViewRemoveContext
{
    public string Path { get; set; } = "";
}
