using System.Reflection;

namespace Tivane.Engine;

/// <summary>A method that is called when a state reaches a moment.</summary>
/// <param name="Time">Seconds since the state's beginning.</param>
/// <param name="On">The path of the object that has the method, below that of the animator.</param>
/// <param name="Method">Its name.</param>
/// <param name="Argument">As written, or none.</param>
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
