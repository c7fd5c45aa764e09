using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base of the arguments with which the game's views are opened. Each view class contains its own subclass, called <c>Context</c>, and the scene is
/// found by the name of the view class: <c>ViewService.Instance.AddView(new AlbumView.Context { Page = 2 })</c>.
/// </summary>
public abstract class TivaneViewContext : ViewContext
{
    private Step? asking;

    /// <summary>The visual effect that plays while the view opens.</summary>
    public virtual TransitionType TransitionType => TransitionType.AlphaFade;

    public override void StartRequests() => asking = ViewService.Instance.StartStep(RequestData());

    /// <summary>
    /// Called by the view's load handler to wait for the replies that <see cref="RequestData"/> has requested. If a request has failed, the handler's step
    /// ends here.
    /// </summary>
    public IEnumerator WaitForAnswers()
    {
        if (asking is null) StartRequests();
        var asked = asking!;
        // Cleared, so that data is requested again when a view is opened with the same context later.
        asking = null;
        yield return asked;
        if (!asked.IsCompleted) yield return Step.GiveUp;
    }

    public override string GetViewPath() => ViewProvideService.Instance.GetScenePath(ViewClass.Name);

    /// <summary>Requests the data without which the view can't show anything. When the view replaces others, this starts before they close.</summary>
    protected virtual IEnumerator RequestData()
    {
        yield break;
    }
}
