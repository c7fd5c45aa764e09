using System.Numerics;

namespace Tivane;

/// <summary>A star that flies from one glissando note to the next and so guides the player's finger.</summary>
public sealed class LiveShootingStar : Component, IUpdate
{
    /// <summary>Determines the star's speed: the share of the distance to the next note that is left after 1/60 second.</summary>
    [FromScene] private float leapParam = 0.8f;
    [FromScene] private ParticleSystem? particle;

    /// <summary>Whether the star is flying.</summary>
    public bool IsWakeUp { get; private set; }

    /// <summary>Lets the star appear at a lane's button and fly. Called when the player has hit a glissando note there.</summary>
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

    /// <summary>Returns the note that is due next on any lane, or null if there is none. Long notes are left out.</summary>
    private static NotesObjBase? Next()
    {
        NotesObjBase? next = null;
        foreach (var lane in SoundGameSystem.Instance.LineNotes)
            if (lane.NotesList.Count > 0 && (next is null || lane.NotesList[0].LiveTimer < next.LiveTimer)) next = lane.NotesList[0];
        return next;
    }
}
