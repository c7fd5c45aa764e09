using System.Reflection;

namespace Tivane.Engine;

/// <summary>A method that an animation calls when a state reaches a certain time.</summary>
/// <param name="Time">Seconds since the beginning of the state.</param>
/// <param name="On">Path from the animator's object down to the object that has the method; empty for the animator's object itself.</param>
/// <param name="Argument">The method's argument as written in the file; null for a method without parameters.</param>
internal sealed record AnimatorCall(float Time, string On, string Method, string? Argument)
{
    public override string ToString() => On.Length > 0 ? $"{Method} of '{On}'" : Method;

    public BoundMethod? Find(SceneObject? target)
    {
        foreach (var component in target?.Components ?? [])
            if (FindIn(SceneClass.Of(component.GetType())) is { } method)
                return new(component, MethodInvoker.Create(method), Argument is null ? MethodArgument.None : MethodArgument.Fixed,
                    Argument is null ? null : SceneValue.Parse(method.GetParameters()[0].ParameterType, Argument));
        return null;
    }

    public MethodInfo? FindIn(SceneClass type) => type.Methods(Method).Find(method => method.GetParameters() switch
    {
        [] => Argument is null,
        [var parameter] => Argument is not null && SceneValue.CanParse(parameter.ParameterType),
        _ => false,
    });
}
