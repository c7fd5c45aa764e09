namespace QIR.CORVANTE;

/// <summary>The arguments that event handlers get when a view opens.</summary>
public class ViewLoadContext
{
    /// <summary>The path of the opening view's scene. Handlers of old views that are about to be replaced get the path of the new one.</summary>
    public string Path { get; set; } = "";

    /// <summary>The context with which the view was opened; null if there was none.</summary>
    public ViewContext? Context { get; set; }

    /// <summary>
    /// Returns the context as the view's own context class. If the view was opened without one, a context with default values is created and stored.
    /// </summary>
    public T GetContext<T>() where T : ViewContext, new()
    {
        Context ??= new T();
        // The cast gives null for a context of another class. That doesn't happen, because every caller opens a view with its own context class.
        return (Context as T)!;
    }
}
