using System.Reflection;

namespace Tivane.SampleServer;

/// <summary>
/// Base class of related server calls. Subclasses are found by reflection: each method with a <see cref="PathAttribute"/> takes the request's record,
/// or nothing, and returns the reply's record. An area exists for one request only, and its changes are saved only if the whole request succeeds.
/// </summary>
internal abstract class Area
{
    private Call call = null!;

    /// <summary>
    /// Returns the part T of the player's own state. Changes to it are saved when the request succeeds. A <see cref="Refusal"/>, like any other
    /// exception, discards them.
    /// </summary>
    protected T Of<T>() where T : class, new() => call.Player.Of<T>();

    protected string UserId => call.Player.UserId;

    /// <summary>
    /// The server's time in Unix seconds, the same during a whole request. The server usually runs on the player's device and uses its clock, which
    /// may be wrong or set back.
    /// </summary>
    protected long Now => call.Now;

    /// <summary>
    /// The tables and texts, which are the same for all players. <c>Master.Of&lt;T&gt;()</c> returns the table whose rows have the class T.
    /// </summary>
    protected Master Master => call.Master;

    protected Call Call => call;

    /// <summary>Returns another area for the same request and player, so that its methods can be called.</summary>
    protected T With<T>() where T : Area, new() => new T { call = call };

    /// <summary>Returns an area that reads and changes the state of another player during the same request.</summary>
    protected T As<T>(string userId) where T : Area, new() => new T { call = call.As(userId) };

    /// <summary>
    /// Calls the method on a new area. Exceptions of the method are thrown as they are, without a <see cref="TargetInvocationException"/>.
    /// </summary>
    internal static object Run(MethodInfo method, Call call, params object?[] arguments) =>
        method.Invoke(Create(method.DeclaringType!, call), BindingFlags.DoNotWrapExceptions, null, arguments, null)!;

    internal static Area Create(Type type, Call call)
    {
        var area = (Area)Activator.CreateInstance(type)!;
        area.call = call;
        return area;
    }
}
