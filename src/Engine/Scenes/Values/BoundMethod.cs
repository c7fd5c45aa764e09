using System.Collections;
using System.Reflection;

namespace Tivane.Engine;

/// <summary>A method of a living component that an event of its file calls.</summary>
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
        // A resumable method does nothing until somebody runs it.
        if (result is IEnumerator routine && target is Component component) component.StartStep(routine);
    }

    /// <summary>The same for a copy of the tree.</summary>
    public BoundMethod For(Func<object?, object?> copyOf) => new(copyOf(target)!, invoker, kind, copyOf(argument));
}
