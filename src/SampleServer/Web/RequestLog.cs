namespace Tivane.SampleServer;

/// <param name="Method">GET, POST and so on.</param>
/// <param name="Path">Without the query, which carries the session.</param>
/// <param name="Status">0 when the connection was broken off.</param>
/// <param name="Moment">When it came, in seconds by the server's clock.</param>
public sealed record ServedRequest(string Method, string Path, int Status, double Moment);

/// <summary>What was asked, in the order in which the answers went out.</summary>
public sealed class RequestLog
{
    private const int Longest = 10_000;

    private readonly Queue<ServedRequest> requests = [];

    public IReadOnlyList<ServedRequest> All
    {
        get
        {
            lock (requests) return [.. requests];
        }
    }

    public void Add(ServedRequest request)
    {
        lock (requests)
        {
            requests.Enqueue(request);
            if (requests.Count > Longest) requests.Dequeue();
        }
    }

    public void Clear()
    {
        lock (requests) requests.Clear();
    }
}
