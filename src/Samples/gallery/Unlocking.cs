using System.Collections;

namespace Tivane;

/// <summary>A small card that can't be chosen until its grey cover has run off like a clock.</summary>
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
