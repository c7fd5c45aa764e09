namespace QIR.CORVANTE;

/// <summary>The arguments that event handlers get when a view closes.</summary>
public class ViewRemoveContext
{
    public string Path { get; set; } = "";
}
