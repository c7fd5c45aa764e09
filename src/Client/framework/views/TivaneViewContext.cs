using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// What a view of the game is opened with. The view's own is called <c>Context</c>, is nested in the view's class, and finds the scene by that
/// class's name: <c>ViewService.Instance.AddView(new AlbumView.Context { Page = 2 })</c>.
/// </summary>
public abstract class TivaneViewContext : ViewContext
{
    /// <summary>What accompanies the view.</summary>
    public virtual TransitionType TransitionType => TransitionType.AlphaFade;

    public override string GetViewPath() => ViewProvideService.Instance.GetScenePath(ViewClass.Name);
}
