namespace Tivane;

/// <summary>The "received" stamp on a list row, such as a mission or present. It appears when the player has taken that row's reward.</summary>
public sealed class ReceivedStamp : Component
{
    [FromScene] private Animator animator = null!;

    /// <summary>The row's button for taking the reward. It is hidden when the stamp appears in its place.</summary>
    [FromScene] private SceneObject covered = null!;

    public void Appear()
    {
        covered.Active = false;
        animator.Play("Stamp", 0, 0);
    }
}
