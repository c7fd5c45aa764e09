using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// Queue for all HTTP requests of the client. Requests are divided into groups; each group runs a limited number at once, the oldest first.
/// </summary>
public sealed class HttpService : SingletonComponent<HttpService>, IUpdate
{
    /// <summary>How many requests run at once in a group without an entry in <see cref="maxConnections"/>.</summary>
    public const int DefaultMaxConnection = 4;

    private readonly Dictionary<int, RequestList> groupRequesters = [];

    [FromScene] private List<GroupConnectionNum> maxConnections = [];

    /// <summary>
    /// The request groups that the client uses, each with its own connection limit. Any other number is a valid group too. Of the groups that
    /// download packages, the one with the lowest number is the most urgent.
    /// </summary>
    public enum ConnectionGroup
    {
        Default = 0,

        /// <summary>Reads asset packages that are already on this device.</summary>
        CacheAsset = 1,

        /// <summary>
        /// Downloads asset packages that a screen needs. A group of its own, so that calls to the game server don't wait for downloads.
        /// </summary>
        Asset = 2,

        /// <summary>Downloads asset packages that a screen can do without, such as those of the small character figures.</summary>
        Optional = 3,

        /// <summary>Downloads packages of pictures. Screens open without waiting for these.</summary>
        Picture = 4,

        /// <summary>Downloads packages in advance. These requests start only while nothing else is loading.</summary>
        Ahead = 5,
    }

    /// <summary>The states of a request: queued, running, and ended or cancelled.</summary>
    public enum RequestState
    {
        Wait = 0,
        Connection = 1,
        Dispose = 2,
    }

    /// <summary>What <see cref="HttpService"/> needs of a request to run it: its state, its group, and the transfer itself.</summary>
    public interface IHttpRequester
    {
        RequestState StateInternal { get; set; }

        int Group { get; }

        /// <summary>Runs the transfer, including its retries.</summary>
        IEnumerator RequestInternal();

        void DisposeInternal();
    }

    /// <summary>
    /// When data last arrived, even if it was only a part of a reply, on the clock of <see cref="Time.RealNow"/>. Includes the downloads of sound and
    /// movie packs, which don't use this queue.
    /// </summary>
    public double LastArrival { get; private set; }

    /// <summary>
    /// Returns how many downloads are queued or running outside of this queue. Set by the service that downloads sound and movie packs.
    /// </summary>
    public Func<int> OtherRequestCount { get; set; } = static () => 0;

    /// <summary>
    /// For how many seconds no data has arrived for one of the running requests on which a screen may depend: calls to the game server and necessary
    /// packages. If there are several, the longest time counts.
    /// </summary>
    public double Silence => Math.Max(SilenceOf(ConnectionGroup.Default), SilenceOf(ConnectionGroup.Asset));

    /// <summary>Whether a request is running that is repeated for as long as the server can't be reached.</summary>
    public bool IsRepeating =>
        ListOf((int)ConnectionGroup.Default).ConnectionRequesters.Exists(static requester => requester is HttpRequester { IsRepeated: true });

    public int WaitCount => groupRequesters.Values.Sum(static list => list.WaitRequesters.Count);

    /// <summary>
    /// Returns a step that queues the request, waits for a free connection, runs the request and disposes it. The request is queued when the step
    /// starts, not when this method is called.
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
            // Runs even if an event handler has thrown or the step was stopped: otherwise the request would occupy a connection of its group for
            // ever.
            Dispose(requester);
        }
    }

    /// <summary>Removes a request from the queue, or cancels it if it is running. Its result is not reported any more.</summary>
    public void Dispose(IHttpRequester? requester)
    {
        if (requester is null or { StateInternal: RequestState.Dispose }) return;
        // Searches all groups, because the request's group may have changed since it was queued.
        foreach (var list in groupRequesters.Values)
        {
            list.WaitRequesters.Remove(requester);
            list.ConnectionRequesters.Remove(requester);
        }
        requester.StateInternal = RequestState.Dispose;
        requester.DisposeInternal();
    }

    /// <summary>
    /// Moves a queued or running request to another group, for example when a screen now needs a package that was being downloaded in advance.
    /// </summary>
    public void Move(HttpRequester requester, ConnectionGroup group)
    {
        var (from, to) = (ListOf(requester.Group), ListOf((int)group));
        if (from.WaitRequesters.Remove(requester)) to.WaitRequesters.Add(requester);
        if (from.ConnectionRequesters.Remove(requester)) to.ConnectionRequesters.Add(requester);
        requester.Group = (int)group;
    }

    /// <summary>
    /// Returns whether a request has ended, and updates <see cref="LastArrival"/>. Called in each frame while the request is running.
    /// </summary>
    internal bool Poll(WebRequest request)
    {
        var isDone = request.IsDone;
        LastArrival = Math.Max(LastArrival, request.LastArrival);
        return isDone;
    }

    public int ConnectionCount(int group) => ListOf(group).ConnectionRequesters.Count;

    public int ConnectionCountAll() => groupRequesters.Values.Sum(static list => list.ConnectionRequesters.Count);

    /// <summary>
    /// The number of queued and running requests, without those of the group <see cref="ConnectionGroup.Ahead"/>, for which nothing waits yet.
    /// </summary>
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
            if (group != (int)ConnectionGroup.Ahead || RequestCount() + OtherRequestCount() == 0) list.StartWaiting(MaxConnectionOf(group));
    }

    private double SilenceOf(ConnectionGroup group) =>
        ListOf((int)group).ConnectionRequesters.OfType<HttpRequester>().Select(static requester => requester.Silence).DefaultIfEmpty().Max();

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

    /// <summary>The connection limit of one group: how many of its requests run at once.</summary>
    public sealed class GroupConnectionNum
    {
        public int Group;
        public int Connection;
    }

    private sealed class RequestList
    {
        public readonly List<IHttpRequester> WaitRequesters = [];
        public readonly List<IHttpRequester> ConnectionRequesters = [];

        public void StartWaiting(int limit)
        {
            var count = Math.Min(limit - ConnectionRequesters.Count, WaitRequesters.Count);
            if (count <= 0) return;
            for (var i = 0; i < count; i++) WaitRequesters[i].StateInternal = RequestState.Connection;
            ConnectionRequesters.AddRange(WaitRequesters[..count]);
            WaitRequesters.RemoveRange(0, count);
        }
    }
}
