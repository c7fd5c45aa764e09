namespace Tivane.Engine;

/// <summary>States of which one is shown at a time. What a layer shows lies over what those before it show.</summary>
internal sealed class AnimatorLayer(string name, int index)
{
    /// <summary>Of the states that stand in no layer.</summary>
    public const string Base = "Base";

    public string Name => name;

    public int Index => index;

    public List<AnimatorState> States { get; } = [];

    /// <summary>The state that every activation begins with.</summary>
    public AnimatorState? Entry { get; set; }

    public List<AnimatorChange> Changes { get; } = [];
}
