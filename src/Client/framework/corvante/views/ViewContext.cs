using System.Collections;

namespace QIR.CORVANTE;

/// <summary>What a view is opened with: its inputs and the callbacks for its results. Each view's own class is nested in that of the view.</summary>
public abstract class ViewContext
{
    /// <summary>The path of the view's scene: the full name of the class that this one is nested in, as a path.</summary>
    public virtual string GetViewPath() => ViewClass.FullName!.Replace('.', '/') + SceneFile.Extension;

    /// <summary>Paths of pictures that the view is sure to show. They are loaded while the old screens close.</summary>
    public virtual IEnumerable<string> PicturesAhead => [];

    /// <summary>Called when a change to the view begins: what it needs of a server can be asked for while the old screens close.</summary>
    public virtual void AskAhead()
    {
    }

    /// <summary>
    /// Fills the context for whoever opens the view by its name alone, as developers and tests do; players never come here. What they write
    /// themselves is there before it, and counts after it.
    /// </summary>
    public virtual IEnumerator FillSample()
    {
        yield break;
    }

    /// <summary>The view's class.</summary>
    protected Type ViewClass => GetType().DeclaringType
        ?? throw new InvalidOperationException($"{GetType().Name} belongs to no view. Nest it in the view's class, or open the view by its scene's path.");
}
