using System.Collections;

namespace Tivane;

/// <summary>Lets rows slide out of a vertical list, and closes the gaps that they leave. What the player has received is stamped first.</summary>
public sealed class VerticalElementsEjectManager : Component
{
    private const float StampSeconds = 0.35f;

    [FromScene] private VerticalGroup vertical = null!;

    /// <summary>Keeps the place of a row meanwhile.</summary>
    [FromScene] private Template emptyElement = null!;

    /// <summary>Holds the rows while they leave. It lies outside the list, which no longer counts them.</summary>
    [FromScene] private SceneObject ejector = null!;
    [FromScene] private float ejectSpeed = 0.3f, repackSpeed = 0.25f;
    private readonly List<Step> runs = [];
    private List<SceneObject> registered = [];

    /// <summary>For rows that have a <see cref="ReceivedStamp"/>. A step can wait until they have gone.</summary>
    /// <param name="rows">What has been received.</param>
    /// <param name="onComplete">Called then, unless the list was cleared meanwhile.</param>
    public Step Leave(IReadOnlyList<SceneObject> rows, Action? onComplete = null) => Start(StampAndEject(rows, onComplete));

    /// <summary>Takes a row out of the list. It stays where it is seen.</summary>
    public void Register(SceneObject element)
    {
        element.SetParent(ejector, keepPlace: true);
        registered.Add(element);
    }

    /// <summary>Lets all registered rows go. Others may follow before they have gone.</summary>
    /// <param name="emptyElements">What keeps their places in the list meanwhile.</param>
    /// <param name="onComplete">Called when the last gap has closed.</param>
    public Step Eject(IReadOnlyList<SceneObject> emptyElements, Action? onComplete)
    {
        var rows = registered;
        registered = [];
        return Start(Run(rows, emptyElements, onComplete));
    }

    /// <summary>The list is made anew: nobody waits for what still moves.</summary>
    public void Clear()
    {
        foreach (var run in runs) run.Stop();
        runs.Clear();
        registered.Clear();
        ejector.DestroyChildren();
    }

    private Step Start(IEnumerator moves)
    {
        runs.RemoveAll(static run => run.HasEnded);
        var run = StartStep(moves);
        runs.Add(run);
        return run;
    }

    private IEnumerator StampAndEject(IReadOnlyList<SceneObject> rows, Action? onComplete)
    {
        foreach (var row in rows) row.GetBelow<ReceivedStamp>()!.Fall();
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeStamp);
        yield return Wait.Seconds(StampSeconds);
        List<SceneObject> places = [];
        foreach (var row in rows)
        {
            var place = emptyElement.Create(row.Parent!);
            place.SiblingIndex = row.SiblingIndex;
            Register(row);
            places.Add(place);
        }
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeLeave);
        yield return Eject(places, onComplete);
    }

    private IEnumerator Run(List<SceneObject> rows, IReadOnlyList<SceneObject> emptyElements, Action? onComplete)
    {
        if (emptyElements.Count > 0)
        {
            var aside = -2 * emptyElements[0].Transform.Size.X;
            yield return All(rows, row => Game.Tweens.Create().MoveLocalX(row.Transform, aside, ejectSpeed).SetEase(EaseType.easeInCubic));
            yield return All(emptyElements,
                place =>
                    Game.Tweens.Create().Resize(place.Transform, new(place.Transform.Size.X, -vertical.Spacing), repackSpeed).SetEase(EaseType.easeOutQuint));
        }
        onComplete?.Invoke();
    }

    private static IEnumerator All(IReadOnlyList<SceneObject> objects, Func<SceneObject, Tween> move)
    {
        foreach (var tween in objects.Select(move).ToArray()) yield return tween;
        foreach (var gone in objects) gone.Destroy();
    }
}
