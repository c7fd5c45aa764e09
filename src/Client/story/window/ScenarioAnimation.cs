namespace Tivane;

/// <summary>Plays animator states by name. Remembers the last state of each layer, so that a step back can restore it.</summary>
public sealed class ScenarioAnimation : Component
{
    private readonly Dictionary<int, string> currentTypes = [];

    [FromScene] private Animator animator = null!;

    /// <summary>Names of the animator states that scripts use most.</summary>
    public enum Type
    {
        None = 0,
        ZoomIn = 1,
        ZoomOut = 2,
        Shake = 3,
    }

    public Animator Animator => animator;

    /// <param name="type">Name of the animator state.</param>
    /// <param name="skip">Whether to show the end of the state at once.</param>
    /// <param name="layer">Layer of the animator.</param>
    public void Play(string type, bool skip, int layer)
    {
        currentTypes[layer] = type;
        animator.Play(type, layer, skip ? 1 : 0);
    }

    /// <summary>Returns the name of the state last played on the layer, or an empty string.</summary>
    public string GetCurrentType(int layer) => currentTypes.GetValueOrDefault(layer, "");
}
