using System.Collections;

namespace QIR.CORVANTE;

/// <summary>The arguments with which a view is opened, including callbacks for its results. Each view class contains a subclass of its own.</summary>
public abstract class ViewContext
{
    /// <summary>Returns the path of the view's scene. It is the full name of the view's class, with slashes instead of dots.</summary>
    public virtual string GetViewPath() => ViewClass.FullName!.Replace('.', '/') + SceneFile.Extension;

    /// <summary>Paths of pictures that the view always shows. They are loaded in advance, while the old screens are still closing.</summary>
    public virtual IEnumerable<string> PicturesAhead => [];

    /// <summary>
    /// Called when a change to this view begins. Override it to send requests to the server while the old screens are still closing.
    /// </summary>
    public virtual void StartRequests()
    {
    }

    /// <summary>
    /// Fills the context with sample data when a developer or a test opens the view by its name alone. Fields that they set explicitly are set before
    /// this call, and again after it.
    /// </summary>
    public virtual IEnumerator FillSample()
    {
        yield break;
    }

    /// <summary>The class of the view: the one in which this context class is nested.</summary>
    protected Type ViewClass => GetType().DeclaringType
        ?? throw new InvalidOperationException($"{GetType().Name} belongs to no view. Nest it in the view's class, or open the view by its scene's path.");
}
