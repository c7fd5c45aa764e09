namespace Tivane.Engine;

/// <summary>
/// The parameter values that code has set on an animator. They are kept when the animator is deactivated or gets another controller, except for
/// triggers, which the <see cref="AnimatorRun"/> resets.
/// </summary>
internal sealed class AnimatorParameters
{
    private readonly Dictionary<string, float> values = [];

    public float Get(AnimatorParameter parameter) => values.GetValueOrDefault(parameter.Name, parameter.Initial);

    public void Set(string name, float value) => values[name] = value;

    public void Reset(string name) => values.Remove(name);
}
