using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// Counts what a screen loads during its preparation. When <see cref="Value"/> has reached <see cref="MaxValue"/>, everything is loaded.
/// </summary>
public sealed class LoadingGroupHandler : Component
{
    private int coroutineCount;
    private int coroutineEndCount;
    private HttpRequestHandler? httpRequestHandler;

    /// <summary>Requests that are made with this handler are counted too.</summary>
    public HttpRequestHandler HttpRequestHandler => httpRequestHandler!;

    public float MaxValue => HttpRequestHandler.RequestCount() + coroutineCount;

    public float Value => HttpRequestHandler.TotalProgress() + coroutineEndCount;

    /// <summary>Starts a step of this component, and counts it in <see cref="MaxValue"/> and, when it has ended, in <see cref="Value"/>.</summary>
    public void StartLoadingCoroutine(IEnumerator routine)
    {
        coroutineCount++;
        CoroutineHelper.StartCoroutineOnEndAction(this, routine, () => coroutineEndCount++);
    }

    protected override void OnCreate() => httpRequestHandler = Get<HttpRequestHandler>() ?? Object.Add<HttpRequestHandler>();
}
