using System.Reflection;

namespace Tivane.SampleServer;

/// <summary>
/// Calls that belong together. A class derived from this one is found by itself: each method with a <see cref="PathAttribute"/> takes the
/// request's record, or nothing, and gives the reply's. It lives for one request, and what it changes is kept only when all has gone well.
/// </summary>
internal abstract class Area
{
    private Call call = null!;

    /// <summary>The player's own state of some kind.</summary>
    protected T Of<T>() where T : class, new() => call.Player.Of<T>();

    protected string UserId => call.Player.UserId;

    /// <summary>In Unix seconds, the same for a whole request.</summary>
    protected long Now => call.Now;

    protected Master Master => call.Master;

    protected Call Call => call;

    /// <summary>Another area, for the same request.</summary>
    protected T With<T>() where T : Area, new() => new T { call = call };

    /// <summary>Another area, for another player.</summary>
    protected T As<T>(string userId) where T : Area, new() => new T { call = call.As(userId) };

    /// <summary>Calls a method of an area, and throws what it throws.</summary>
    internal static object Run(MethodInfo method, Call call, params object?[] arguments) =>
        method.Invoke(Create(method.DeclaringType!, call), BindingFlags.DoNotWrapExceptions, null, arguments, null)!;

    internal static Area Create(Type type, Call call)
    {
        var area = (Area)Activator.CreateInstance(type)!;
        area.call = call;
        return area;
    }
}
