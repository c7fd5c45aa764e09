namespace Tivane;

/// <summary>Keeps a small figure's face unchanged while its animator blends from one motion into another.</summary>
public sealed class MiniCharacterFaceControl : Component, ILateUpdate
{
    [FromScene] private MiniCharacterFace face = null!;
    [FromScene] private Animator animator = null!;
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
