using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Requests made for one purpose, such as a download, with their progress together. They end with this component.</summary>
public sealed class HttpRequestHandler : Component
{
    /// <summary>The progress of a download that has arrived in full: until somebody has looked into it, it may still turn out to be of no use.</summary>
    public const float MostUnchecked = 0.99f;

    private readonly List<HttpRequester> requesters = [];
    private readonly Dictionary<HttpRequester, float> totalProgress = [];

    /// <summary>Starts a request; the handle ends with it.</summary>
    public Step Request(HttpRequester requester)
    {
        requesters.Add(requester);
        SetRequestedProgress(requester, 0);
        requester.OnProgress += SetRequestedProgress;
        return StartStep(Follow(requester));
    }

    /// <summary>For a request that somebody else has started.</summary>
    public void SetRequestedProgress(HttpRequester requester, float progress) => totalProgress[requester] = progress;

    /// <summary>All that it ever knew, those that have ended among them.</summary>
    public int RequestCount() => totalProgress.Count;

    /// <summary>The sum; divided by <see cref="RequestCount"/> it is the average.</summary>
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
            // Also when a listener failed: a gauge that waits for the whole would never be full.
            requesters.Remove(requester);
            SetRequestedProgress(requester, 1);
        }
    }
}
