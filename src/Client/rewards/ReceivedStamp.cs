namespace Tivane;

/// <summary>Falls on what the player has just received.</summary>
public sealed class ReceivedStamp : Component
{
    [FromScene] private Animator animator = null!;

    public void Fall() => animator.Play("Stamp", 0, 0);
}
