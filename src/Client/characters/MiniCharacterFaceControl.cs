namespace Tivane;

/// <summary>Keeps a small figure's face unchanged while its animator blends from one motion into another.</summary>
public sealed class MiniCharacterFaceControl : Component, ILateUpdate
{
    [FromScene] private MiniCharacterFace face = null!;
    [FromScene] private Animator animator = null!;
    /// <summary>Number of the face that the figure had before the animator began to blend.</summary>
    private int faceFrame;

    public void LateUpdate()
    {
        if (animator.IsFading())
        {
            face.Stop(faceFrame);
            return;
        }
        face.Play();
        faceFrame = face.Frame;
    }
}
