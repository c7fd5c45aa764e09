using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// Runs HTTP requests that belong together, such as those of one download, and adds up their progress. Cancels them when it is destroyed.
/// </summary>
public sealed class HttpRequestHandler : Component
{
    /// <summary>The highest progress that a download reports before its content has been verified. Only 1 means that the content is usable.</summary>
    public const float MaxUnverifiedProgress = 0.99f;

    private readonly List<HttpRequester> requesters = [];
    private readonly Dictionary<HttpRequester, float> totalProgress = [];

    /// <summary>Starts a request. The returned step ends when the request has ended.</summary>
    public Step Request(HttpRequester requester)
    {
        requesters.Add(requester);
        SetRequestedProgress(requester, 0);
        requester.OnProgress += SetRequestedProgress;
        return StartStep(Follow(requester));
    }

    /// <summary>Sets the progress of a request, from 0 to 1. A request that was started elsewhere is counted from the first call on.</summary>
    public void SetRequestedProgress(HttpRequester requester, float progress) => totalProgress[requester] = progress;

    /// <summary>The number of all requests so far, including those that have ended.</summary>
    public int RequestCount() => totalProgress.Count;

    /// <summary>The sum of the progress of all requests. Divided by <see cref="RequestCount"/> it is the average, from 0 to 1.</summary>
    public float TotalProgress()
    {
        var total = 0f;
        foreach (var progress in totalProgress.Values) total += progress;
        return total;
    }

    public void DisposeAll()
    {
        foreach (var requester in requesters.ToArray())
            if (HttpService.IsValid) HttpService.Instance.Dispose(requester);
        requesters.Clear();
    }

    public void CleanRequest() => requesters.RemoveAll(static requester => requester.IsDone);

    protected override void OnDestroy() => DisposeAll();

    private IEnumerator Follow(HttpRequester requester)
    {
        try
        {
            yield return HttpService.Instance.Request(requester);
        }
        finally
        {
            // Runs even if an event handler has thrown: a request that never reaches a progress of 1 would keep the progress bar from filling up.
            requesters.Remove(requester);
            SetRequestedProgress(requester, 1);
        }
    }
}
