namespace Tivane;

/// <summary>Handles touches on the seek bar. The song continues from the position where the finger is lifted.</summary>
public sealed class JukeboxHandler : Component, IPointerDown, IPointerUp
{
    [FromScene] private JukeBoxMusicDetailView jukeBoxMusicDetailView = null!;
    private int finger;

    public void OnPointerDown(PointerEvent pointer)
    {
        // If several fingers touch the seek bar, the last one controls it.
        finger = pointer.Id;
        jukeBoxMusicDetailView.IsDrag = true;
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (pointer.Id != finger || !jukeBoxMusicDetailView.IsDrag) return;
        // Seeks after a tap or a drag, but not after a press that the system has cancelled. A drag is marked as cancelled too, so both values are
        // checked.
        if (!pointer.IsCancelled || pointer.Dragged is not null) jukeBoxMusicDetailView.SetSeekMusic();
        jukeBoxMusicDetailView.IsDrag = false;
    }

    protected override void OnDisable() => jukeBoxMusicDetailView.IsDrag = false;
}
