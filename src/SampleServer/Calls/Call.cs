using System.Collections.Concurrent;
using System.Reflection;
using Microsoft.AspNetCore.Http;

namespace Tivane.SampleServer;

/// <summary>One request while it is being executed: its parameters, its time, and the state that it reads and changes.</summary>
internal sealed class Call(Work work, Master master, long now, string? userId, IFormCollection form, IQueryCollection query)
{
    private readonly List<BaseStruct> addedRecords = [];
    private Player? player;

    public Work Work => work;

    public Master Master => master;

    public long Now => now;

    public Player Player => player ??= new(userId ?? throw new Refusal(Refusal.Reload, "No player is logged in."), work, master, now);

    /// <summary>The player that a login gets in place of the account's own one, if a developer has set the switch "player".</summary>
    public PlayerFile? PreparedPlayer { get; init; }

    public FailureLog? Failures { get; init; }

    /// <summary>The random numbers that decide which cards players draw.</summary>
    public Random Random { get; init; } = Random.Shared;

    /// <summary>Ids of the next cards to be drawn, set with the switch "draw". While it is empty, cards are drawn at random.</summary>
    public ConcurrentQueue<string> ComingCards { get; init; } = [];

    /// <summary>The platform for which the client was built. The client sends it as the name of its store, in the query parameter "bin".</summary>
    public PlatformType Platform => query["bin"].ToString() switch
    {
        "qirpc" => PlatformType.WebGl,
        "appstore" => PlatformType.Ios,
        _ => PlatformType.Android,
    };

    /// <summary>Returns a field of the submitted form. Calls that precede the login send such fields instead of a record.</summary>
    public string Field(string name) => form[name].ToString();

    /// <summary>Records that are sent to the client together with the reply's own record.</summary>
    public IReadOnlyList<BaseStruct> AddedRecords => addedRecords;

    public void Add(BaseStruct record) => addedRecords.Add(record);

    /// <summary>Returns a call for the same request that reads and changes the state of another player.</summary>
    public Call As(string userId) => new(work, master, now, userId, form, query) { Failures = Failures };

    /// <summary>Returns a call that sees the player's state as it was before the request, because it reads the saved state anew.</summary>
    public Call Before(Database database) => new(new(database), master, now, userId, form, query) { Failures = Failures };

    /// <summary>
    /// Calls a method whose result is only an addition to a reply. If the method fails, its name is logged and null is returned, so that the player
    /// gets the rest of the reply.
    /// </summary>
    public object? TryRun(MethodInfo method)
    {
        try
        {
            return Area.Run(method, this);
        }
        catch (Exception exception) when (exception is not DamagedException && !Database.IsOfStorage(exception))
        {
            Failures?.Add($"{method.DeclaringType!.Name}.{method.Name}", exception);
            return null;
        }
    }
}
