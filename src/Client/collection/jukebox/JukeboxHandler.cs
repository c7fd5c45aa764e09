namespace Tivane;

/// <summary>Lies beside the seek bar: the song goes on from where a finger lets it go.</summary>
public sealed class JukeboxHandler : Component, IPointerDown, IPointerUp
{
    [FromScene] private JukeBoxMusicDetailView jukeBoxMusicDetailView = null!;
    private int finger;

    public void OnPointerDown(PointerEvent pointer)
    {
        // Of several fingers the one that came last has the bar.
        finger = pointer.Id;
        jukeBoxMusicDetailView.IsDrag = true;
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (pointer.Id != finger || !jukeBoxMusicDetailView.IsDrag) return;
        // A press that turned out to be something else was not meant.
        if (!pointer.IsCancelled || pointer.Dragged is not null) jukeBoxMusicDetailView.SetSeekMusic();
        jukeBoxMusicDetailView.IsDrag = false;
    }

    protected override void OnDisable() => jukeBoxMusicDetailView.IsDrag = false;
}
