using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Called when the view's scene has loaded; only afterwards does the view count as loaded. Contents are filled in here.</summary>
public interface IViewDidLoadHandler
{
    IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent);
}

/// <summary>Called once the view has loaded.</summary>
public interface IViewDidAddHandler
{
    IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent);
}

/// <summary>Called on every open view just before a change removes it.</summary>
public interface IViewWillChangeHandler
{
    /// <param name="nextViewLoadEvent">Tells of the view that comes next.</param>
    IEnumerator OnViewWillChange(ViewLoadContext nextViewLoadEvent);
}

/// <summary>Called on the view that a change has just opened.</summary>
public interface IViewDidChangeHandler
{
    IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent);
}

/// <summary>Called before the view's scene is unloaded.</summary>
public interface IViewWillRemoveHandler
{
    IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveEvent);
}
