using System.Numerics;

namespace Tivane;

/// <summary>Makes a character jump when the player touches it.</summary>
public sealed class Hopping : Component, IPointerClick
{
    private Vector3 place;
    private Vector3 scale;
    private TweenSequence hop;

    [FromScene] public float Height { get; set; } = 46;

    [FromScene] public ParticleSystem? Sparks { get; set; }

    public void OnPointerClick(PointerEvent pointer) => Hop();

    public void Hop()
    {
        hop.Cancel();
        // The phases: crouch, jump, land, and a second, lower jump.
        hop = Game.Tweens.CreateSequence()
            .Append(Move(0.1f, share => Show(0, 1 - 0.05f * share)))
            .Append(Move(0.42f, share => Show(Height * Arc(share), 1 + 0.05f * MathF.Abs(1 - 2 * share))))
            .Append(Move(0.1f, share => Show(0, 1 - 0.06f * Arc(share))))
            .Append(Move(0.22f, share => Show(Height * 0.22f * Arc(share), 1)));
        if (Sparks is not { } sparks) return;
        sparks.Stop();
        sparks.Play();
    }

    protected override void OnStart() => (place, scale) = (Transform.Position, Transform.Scale);

    private static float Arc(float share) => 4 * share * (1 - share);

    private Tween Move(float seconds, Action<float> show) => Game.Tweens.Create().Timer(seconds).SetTarget(Transform).OnUpdate(show);

    /// <summary>Sets height and vertical stretch. The object gets narrower as it gets taller, and the other way round.</summary>
    private void Show(float height, float stretch)
    {
        Transform.Position = place + new Vector3(0, height, 0);
        Transform.Scale = scale * new Vector3(2 - stretch, stretch, 1);
    }
}
