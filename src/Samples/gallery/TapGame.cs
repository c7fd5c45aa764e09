using System.Globalization;
using System.Numerics;

namespace Tivane;

/// <summary>Game with a single note. A ring shrinks until it meets the note, and a tap earns more points the nearer it is to that moment.</summary>
public sealed class TapGame : Component, IPointerDown, IUpdate
{
    private const float BeatSeconds = 1.2f, FarthestRing = 1.3f, ScoreSeconds = 0.5f;

    /// <summary>The possible ratings of a tap, from the best to the worst.</summary>
    [FromScene] private List<TapResult> results = [];
    [FromScene] private Graphic? ring;
    [FromScene] private Label? result;
    [FromScene] private IShowsText? combo;
    [FromScene] private IShowsText? score;
    [FromScene] private ParticleSystem? sparks;

    private int hits = 128;
    private float points = 684_250;
    private Tween pop;
    private Tween counting;

    /// <summary>Position in the current beat: 0 when the ring has just met the note, almost 1 before it does so again.</summary>
    private static float Share => (float)(Game.Time.Now / BeatSeconds % 1);

    public void Update()
    {
        ring!.Transform.Scale = new(1 + (1 - Share) * FarthestRing);
        ring.Color = ring.Color.WithAlpha(Share);
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        var distance = MathF.Min(Share, 1 - Share) * BeatSeconds;
        var earned = results.First(result => distance <= result.Within);
        hits = earned.Points > 0 ? hits + 1 : 0;
        combo!.Text = $"{hits}";
        Show(earned);
        pop.Cancel();
        pop = Game.Tweens.Create().Scale(result!.Transform, Vector3.One, 0.3f).SetFrom(new Vector3(1.5f)).SetEase(EaseType.easeOutBack).UpdateNow();
        Count(earned.Points);
        if (earned.Points == 0) return;
        sparks!.Play();
        foreach (var dancer in Object.GetAllBelow<Hopping>()) dancer.Hop();
    }

    protected override void OnStart() => Show(results[0]);

    private void Show(TapResult earned) => (result!.Text, result.Color) = (earned.Text, earned.Color);

    private void Count(float more)
    {
        counting.Finish();
        counting = Game.Tweens.Create().Value(points, points += more, ScoreSeconds).SetTarget(Transform).SetEase(EaseType.easeOutCubic)
            .OnUpdate(value => score!.Text = value.ToString("N0", CultureInfo.InvariantCulture));
    }
}
