namespace Tivane.Engine;

/// <summary>One of the things that an animator can show, with the clip that it plays.</summary>
public sealed class AnimatorState
{
    internal AnimatorState(string name, AnimatorLayer layer) => (Name, Layer, FullName) = (name, layer, $"{layer.Name}.{name}");

    public string Name { get; }

    /// <summary>With its layer, such as "Base.Open"; states of several layers may share a name.</summary>
    public string FullName { get; }

    /// <summary>Seconds that its clip takes at usual speed.</summary>
    public float Length { get; internal init; }

    public bool IsLooping { get; internal init; }

    internal AnimatorLayer Layer { get; }

    internal float Speed { get; init; }

    /// <summary>What follows by itself when it has ended.</summary>
    internal AnimatorState? Next { get; set; }

    /// <summary>For each of the controller's targets what this state does to it, if anything.</summary>
    internal Track?[] Tracks { get; init; } = [];

    internal AnimatorCall[] Calls { get; init; } = [];

    /// <summary>Parameters that get a value when it is left.</summary>
    internal (string Parameter, float Value)[] LeaveValues { get; init; } = [];

    /// <summary>Whether a name, full or not, means this state.</summary>
    public bool IsNamed(string name) => name == Name || name == FullName;

    public override string ToString() => FullName;
}
