using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// The queue through which everything goes that the client asks of a server. Each group of requests runs a few at a time, the oldest first.
/// </summary>
public sealed class HttpService : SingletonComponent<HttpService>, IUpdate
{
    /// <summary>For groups without an entry in <see cref="maxConnections"/>.</summary>
    public const int DefaultMaxConnection = 4;

    private readonly Dictionary<int, RequestList> groupRequesters = [];

    [FromScene] private List<GroupConnectionNum> maxConnections = [];

    /// <summary>The groups that the client knows, the most urgent packages first; any other number is one too.</summary>
    public enum ConnectionGroup
    {
        Default = 0,

        /// <summary>Packages that lie on this device already.</summary>
        CacheAsset = 1,

        /// <summary>Packages that come from the server, so that no call waits behind them.</summary>
        Asset = 2,

        /// <summary>Those of figures and the like, which a screen can do without.</summary>
        Optional = 3,

        /// <summary>Those of pictures, for which no screen waits.</summary>
        Picture = 4,

        /// <summary>What will be wanted later. None of it begins while anything else is under way.</summary>
        Ahead = 5,
    }

    public enum RequestState
    {
        Wait = 0,
        Connection = 1,
        Dispose = 2,
    }

    /// <summary>What the queue uses of a requester.</summary>
    public interface IHttpRequester
    {
        RequestState StateInternal { get; set; }

        int Group { get; }

        /// <summary>The transfer with its retries.</summary>
        IEnumerator RequestInternal();

        void DisposeInternal();
    }

    /// <summary>When an answer last came, by <see cref="Time.RealNow"/>. Sounds and movies, which come by a way of their own, count too.</summary>
    public double NewestAnswer { get; internal set; }

    public int WaitCount => groupRequesters.Values.Sum(static list => list.WaitRequesters.Count);

    /// <summary>
    /// The step that queues a requester, waits for its turn, carries it out and disposes it. It begins to count when the step first runs.
    /// </summary>
    public IEnumerator Request(IHttpRequester requester)
    {
        if (requester.StateInternal == RequestState.Dispose) yield break;
        requester.StateInternal = RequestState.Wait;
        ListOf(requester.Group).WaitRequesters.Add(requester);
        try
        {
            while (requester.StateInternal == RequestState.Wait) yield return null;
            if (requester.StateInternal == RequestState.Connection) yield return requester.RequestInternal();
        }
        finally
        {
            // Also when a listener fails or the step is stopped: a place that is never given back would block its group in the end.
            Dispose(requester);
        }
    }

    /// <summary>Takes a requester out of the queue, at whatever point it is. None of its results is told any more.</summary>
    public void Dispose(IHttpRequester? requester)
    {
        if (requester is null or { StateInternal: RequestState.Dispose }) return;
        // Its group may have been changed since it was queued.
        foreach (var list in groupRequesters.Values)
        {
            list.WaitRequesters.Remove(requester);
            list.ConnectionRequesters.Remove(requester);
        }
        requester.StateInternal = RequestState.Dispose;
        requester.DisposeInternal();
    }

    /// <summary>Puts a requester into another group, at whatever point it is: somebody waits now for what was only fetched ahead.</summary>
    public void Move(HttpRequester requester, ConnectionGroup group)
    {
        var (from, to) = (ListOf(requester.Group), ListOf((int)group));
        if (from.WaitRequesters.Remove(requester)) to.WaitRequesters.Add(requester);
        if (from.ConnectionRequesters.Remove(requester)) to.ConnectionRequesters.Add(requester);
        requester.Group = (int)group;
    }

    public int ConnectionCount(int group) => ListOf(group).ConnectionRequesters.Count;

    public int ConnectionCountAll() => groupRequesters.Values.Sum(static list => list.ConnectionRequesters.Count);

    /// <summary>All that wait or run, but for those that nobody waits for.</summary>
    public int RequestCount()
    {
        var count = 0;
        foreach (var (group, list) in groupRequesters)
            if (group != (int)ConnectionGroup.Ahead) count += list.WaitRequesters.Count + list.ConnectionRequesters.Count;
        return count;
    }

    void IUpdate.Update()
    {
        foreach (var (group, list) in groupRequesters)
            if (group != (int)ConnectionGroup.Ahead || RequestCount() == 0) list.Admit(MaxConnectionOf(group));
    }

    private int MaxConnectionOf(int group)
    {
        foreach (var entry in maxConnections)
            if (entry.Group == group) return entry.Connection;
        return DefaultMaxConnection;
    }

    private RequestList ListOf(int group)
    {
        if (!groupRequesters.TryGetValue(group, out var list)) groupRequesters.Add(group, list = new());
        return list;
    }

    /// <summary>How many requests of a group run at once.</summary>
    public sealed class GroupConnectionNum
    {
        public int Group;
        public int Connection;
    }

    private sealed class RequestList
    {
        public readonly List<IHttpRequester> WaitRequesters = [];
        public readonly List<IHttpRequester> ConnectionRequesters = [];

        public void Admit(int limit)
        {
            var count = Math.Min(limit - ConnectionRequesters.Count, WaitRequesters.Count);
            if (count <= 0) return;
            for (var i = 0; i < count; i++) WaitRequesters[i].StateInternal = RequestState.Connection;
            ConnectionRequesters.AddRange(WaitRequesters[..count]);
            WaitRequesters.RemoveRange(0, count);
        }
    }
}
