namespace QIR.CORVANTE;

/// <summary>What the events and handlers of a view that opens are told.</summary>
public class ViewLoadContext
{
    /// <summary>The scene's path; in a change, that of the view that comes next.</summary>
    public string Path { get; set; } = "";

    /// <summary>What the view was opened with, if anything.</summary>
    public ViewContext? Context { get; set; }

    /// <summary>The context as the view's own class. Where the caller gave none, one with all its defaults is made and kept.</summary>
    public T GetContext<T>() where T : ViewContext, new()
    {
        Context ??= new T();
        // Empty for a context of another class: nobody opens a view with that of another.
        return (Context as T)!;
    }
}
