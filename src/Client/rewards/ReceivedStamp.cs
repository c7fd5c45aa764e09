namespace Tivane;

/// <summary>Falls on what the player has just received.</summary>
public sealed class ReceivedStamp : Component
{
    [FromScene] private Animator animator = null!;

    /// <summary>The button that has brought it makes room for it.</summary>
    [FromScene] private SceneObject covered = null!;

    public void Fall()
    {
        covered.Active = false;
        animator.Play("Stamp", 0, 0);
    }
}
