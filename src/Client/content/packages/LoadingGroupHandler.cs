using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Counts what a screen loads while it prepares itself: <see cref="Value"/> reaches <see cref="MaxValue"/> when all is there.</summary>
public sealed class LoadingGroupHandler : Component
{
    private int coroutineCount;
    private int coroutineEndCount;
    private HttpRequestHandler? httpRequestHandler;

    /// <summary>For requests that count too.</summary>
    public HttpRequestHandler HttpRequestHandler => httpRequestHandler!;

    public float MaxValue => HttpRequestHandler.RequestCount() + coroutineCount;

    public float Value => HttpRequestHandler.TotalProgress() + coroutineEndCount;

    /// <summary>Starts a step that belongs to this component and counts.</summary>
    public void StartLoadingCoroutine(IEnumerator routine)
    {
        coroutineCount++;
        CoroutineHelper.StartCoroutineOnEndAction(this, routine, () => coroutineEndCount++);
    }

    protected override void OnCreate() => httpRequestHandler = Get<HttpRequestHandler>() ?? Object.Add<HttpRequestHandler>();
}
