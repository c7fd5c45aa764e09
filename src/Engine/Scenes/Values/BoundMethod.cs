using System.Collections;
using System.Reflection;

namespace Tivane.Engine;

/// <summary>A method of an existing component or object that an event calls, as written in a scene file.</summary>
internal sealed class BoundMethod(object target, MethodInvoker invoker, MethodArgument kind, object? argument)
{
    public void Call(object? given)
    {
        if (target is Component { IsDestroyed: true }) return;
        var result = kind switch
        {
            MethodArgument.None => invoker.Invoke(target),
            MethodArgument.Fixed => invoker.Invoke(target, argument),
            _ => invoker.Invoke(target, given),
        };
        // A method that returns IEnumerator is a coroutine: calling it runs none of its code, so it is started as a step.
        if (result is IEnumerator routine && target is Component component) component.StartStep(routine);
    }

    /// <summary>
    /// Returns the same call for a copied tree of objects: <paramref name="copyOf"/> maps the target and the argument to their copies.
    /// </summary>
    public BoundMethod For(Func<object?, object?> copyOf) => new(copyOf(target)!, invoker, kind, copyOf(argument));
}
