namespace Tivane.Engine;

/// <summary>The values that code has given an animator's parameters. They outlast the controller and the hiding of its object.</summary>
internal sealed class AnimatorParameters
{
    private readonly Dictionary<string, float> values = [];

    public float Get(AnimatorParameter parameter) => values.GetValueOrDefault(parameter.Name, parameter.Initial);

    public void Set(string name, float value) => values[name] = value;

    public void Reset(string name) => values.Remove(name);
}
