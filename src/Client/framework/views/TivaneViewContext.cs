using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// What a view of the game is opened with. The view's own is called <c>Context</c>, is nested in the view's class, and finds the scene by that
/// class's name: <c>ViewService.Instance.AddView(new AlbumView.Context { Page = 2 })</c>.
/// </summary>
public abstract class TivaneViewContext : ViewContext
{
    private Step? asking;

    /// <summary>What accompanies the view.</summary>
    public virtual TransitionType TransitionType => TransitionType.AlphaFade;

    public override void AskAhead() => asking = ViewService.Instance.StartStep(Ask());

    /// <summary>For the view's own handler: waits for what <see cref="Ask"/> asks for, which may be there already. Without it the handler ends here.</summary>
    public IEnumerator WaitForAnswers()
    {
        if (asking is null) AskAhead();
        var asked = asking!;
        // Whoever opens a view with the same context again wants to see how things stand then.
        asking = null;
        yield return asked;
        if (!asked.IsCompleted) yield return Step.GiveUp;
    }

    public override string GetViewPath() => ViewProvideService.Instance.GetScenePath(ViewClass.Name);

    /// <summary>What the view can't show anything without. A change asks for it before the old screens close.</summary>
    protected virtual IEnumerator Ask()
    {
        yield break;
    }
}
