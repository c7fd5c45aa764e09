using System.Numerics;

namespace Tivane;

/// <summary>A star that runs ahead of the player's hand from one glissando note to the next.</summary>
public sealed class LiveShootingStar : Component, IUpdate
{
    /// <summary>The share of the way to the next note that is left after a sixtieth of a second.</summary>
    [FromScene] private float leapParam = 0.8f;
    [FromScene] private ParticleSystem? particle;

    public bool IsWakeUp { get; private set; }

    public void WakeUp(Vector3 place)
    {
        if (particle is null || IsWakeUp) return;
        particle.Play();
        Transform.LocalPosition = place;
        IsWakeUp = true;
    }

    public void Update()
    {
        if (!IsWakeUp || !SoundGameSystem.IsValid || SoundGamePlayer.Instance.PauseFlag) return;
        if (Next() is not { NotesType: SoundGameSystem.NotesType.Glissando } next)
        {
            particle!.Stop();
            IsWakeUp = false;
            return;
        }
        var target = next.GetPos() with { Z = 0 };
        Transform.LocalPosition = Vector3.Lerp(target, Transform.LocalPosition, MathF.Pow(leapParam, Game.Time.Delta * 60));
    }

    protected override void OnCreate() => particle?.Stop();

    /// <summary>The note that comes first on any lane.</summary>
    private static NotesObjBase? Next()
    {
        NotesObjBase? next = null;
        foreach (var lane in SoundGameSystem.Instance.LineNotes)
            if (lane.NotesList.Count > 0 && (next is null || lane.NotesList[0].LiveTimer < next.LiveTimer)) next = lane.NotesList[0];
        return next;
    }
}
