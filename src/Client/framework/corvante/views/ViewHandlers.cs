using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Called when the view's scene has been loaded, to fill it with content. The view counts as loaded after that.</summary>
public interface IViewDidLoadHandler
{
    IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent);
}

/// <summary>Called once the view has been loaded and filled with content.</summary>
public interface IViewDidAddHandler
{
    IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent);
}

/// <summary>Called on each open view just before it is closed because another view replaces it.</summary>
public interface IViewWillChangeHandler
{
    /// <param name="nextViewLoadEvent">Path and context of the view that will be opened next.</param>
    IEnumerator OnViewWillChange(ViewLoadContext nextViewLoadEvent);
}

/// <summary>Called on a newly opened view once it has replaced all others.</summary>
public interface IViewDidChangeHandler
{
    IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent);
}

/// <summary>
/// Called before the view's scene is unloaded. The scene stays until the returned step has ended, for example with a closing animation.
/// </summary>
public interface IViewWillRemoveHandler
{
    IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveEvent);
}
