namespace Tivane;

/// <summary>Plays named states on an animator, and remembers them for a step back.</summary>
public sealed class ScenarioAnimation : Component
{
    private readonly Dictionary<int, string> currentTypes = [];

    [FromScene] private Animator animator = null!;

    /// <summary>The states that scripts name most.</summary>
    public enum Type
    {
        None = 0,
        ZoomIn = 1,
        ZoomOut = 2,
        Shake = 3,
    }

    public Animator Animator => animator;

    /// <param name="type">The state's name.</param>
    /// <param name="skip">Shows its end at once.</param>
    /// <param name="layer">The animator's layer.</param>
    public void Play(string type, bool skip, int layer)
    {
        currentTypes[layer] = type;
        animator.Play(type, layer, skip ? 1 : 0);
    }

    /// <summary>The state last played, or an empty text.</summary>
    public string GetCurrentType(int layer) => currentTypes.GetValueOrDefault(layer, "");
}
