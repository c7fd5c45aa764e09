using System.Collections;

namespace Tivane;

/// <summary>Locks a small card for some seconds. Its grey cover disappears gradually and so shows the remaining time.</summary>
public sealed class Unlocking : Component
{
    [FromScene] public float Seconds { get; set; } = 20;

    [FromScene] public Image? Cover { get; set; }

    [FromScene] public SceneObject? Lock { get; set; }

    [FromScene] public ParticleSystem? Party { get; set; }

    protected override void OnStart() => StartStep(Unlock());

    private IEnumerator Unlock()
    {
        yield return Game.Tweens.Create().Timer(Seconds).SetTarget(Transform).OnUpdate(share => Cover!.FillAmount = 1 - share);
        Lock!.Active = false;
        Get<Toggle>()!.Interactable = true;
        Party?.Play();
    }
}
