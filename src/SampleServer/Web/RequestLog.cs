namespace Tivane.SampleServer;

/// <param name="Method">The HTTP method: GET, POST and so on.</param>
/// <param name="Path">The path of the URL. Its query is left out, because it contains the session id.</param>
/// <param name="Status">The HTTP status code of the response. 0 if the server sent none, to simulate a failure.</param>
/// <param name="Moment">When the request arrived, in seconds by the server's clock.</param>
public sealed record ServedRequest(string Method, string Path, int Status, double Moment);

/// <summary>The latest requests that the server has received, in the order in which it replied.</summary>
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
