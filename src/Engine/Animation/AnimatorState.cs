namespace Tivane.Engine;

/// <summary>A state that an animator can play: the changes of properties over a certain time.</summary>
public sealed class AnimatorState
{
    internal AnimatorState(string name, AnimatorLayer layer) => (Name, Layer, FullName) = (name, layer, $"{layer.Name}.{name}");

    public string Name { get; }

    /// <summary>The name with its layer, such as "Base.Open", since states in different layers may have the same name.</summary>
    public string FullName { get; }

    /// <summary>Duration in seconds at normal speed.</summary>
    public float Length { get; internal init; }

    public bool IsLooping { get; internal init; }

    internal AnimatorLayer Layer { get; }

    internal float Speed { get; init; }

    /// <summary>The state that starts by itself after this one has ended.</summary>
    internal AnimatorState? Next { get; set; }

    /// <summary>
    /// The keyframes for each of the controller's <see cref="AnimatorController.Targets"/>, in their order; null for a property that this state does
    /// not animate.
    /// </summary>
    internal Track?[] Tracks { get; init; } = [];

    internal AnimatorCall[] Calls { get; init; } = [];

    /// <summary>Parameters, with their new values, that are set when the animator leaves this state.</summary>
    internal (string Parameter, float Value)[] LeaveValues { get; init; } = [];

    /// <summary>Whether the given name, with or without a layer, is that of this state.</summary>
    public bool IsNamed(string name) => name == Name || name == FullName;

    public override string ToString() => FullName;
}
