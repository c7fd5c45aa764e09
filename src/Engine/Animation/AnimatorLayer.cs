namespace Tivane.Engine;

/// <summary>A group of states of which one plays at a time. Its values override those of the layers before it.</summary>
internal sealed class AnimatorLayer(string name, int index)
{
    /// <summary>Name of the layer for states that are written outside of any &lt;Layer&gt; element.</summary>
    public const string Base = "Base";

    public string Name => name;

    public int Index => index;

    public List<AnimatorState> States { get; } = [];

    /// <summary>The state that starts whenever the animator is activated.</summary>
    public AnimatorState? Entry { get; set; }

    public List<AnimatorTransition> Transitions { get; } = [];
}
