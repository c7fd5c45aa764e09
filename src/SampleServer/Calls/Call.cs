using System.Collections.Concurrent;
using System.Reflection;
using Microsoft.AspNetCore.Http;

namespace Tivane.SampleServer;

/// <summary>One request while it is answered.</summary>
internal sealed class Call(Work work, Master master, long now, string? userId, IFormCollection form, IQueryCollection query)
{
    private readonly List<BaseStruct> addedRecords = [];
    private Player? player;

    public Work Work => work;

    public Master Master => master;

    public long Now => now;

    public Player Player => player ??= new(userId ?? throw new Refusal(Refusal.Reload, "Nobody is logged in."), work, master, now);

    /// <summary>Whom the next login gets, if not the player that he was.</summary>
    public PlayerFile? PreparedPlayer { get; init; }

    public FailureLog? Failures { get; init; }

    /// <summary>Decides what players draw.</summary>
    public Random Chance { get; init; } = Random.Shared;

    /// <summary>The cards that come next, whatever chance says.</summary>
    public ConcurrentQueue<string> ComingCards { get; init; } = [];

    /// <summary>The one that the client is built for, which it tells by its store.</summary>
    public PlatformType Platform => query["bin"].ToString() switch
    {
        "qirpc" => PlatformType.WebGl,
        "appstore" => PlatformType.Ios,
        _ => PlatformType.Android,
    };

    /// <summary>Those calls that come before a login send plain fields instead of a record.</summary>
    public string Field(string name) => form[name].ToString();

    /// <summary>Records that go along with the reply.</summary>
    public IReadOnlyList<BaseStruct> AddedRecords => addedRecords;

    public void Add(BaseStruct record) => addedRecords.Add(record);

    /// <summary>The same request, where it concerns another player.</summary>
    public Call As(string userId) => new(work, master, now, userId, form, query) { Failures = Failures };

    /// <summary>The same player as he was before the request.</summary>
    public Call Before(Database database) => new(new(database), master, now, userId, form, query) { Failures = Failures };

    /// <summary>For what goes along with replies: where it fails, it is told by its name and left out, and the player gets all the rest.</summary>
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
