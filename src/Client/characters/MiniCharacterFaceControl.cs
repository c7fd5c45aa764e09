namespace Tivane;

/// <summary>Keeps a figure's face as it was while one motion gives way to another.</summary>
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
