using System.Collections;

namespace Tivane;

/// <summary>Removes rows from a vertical list: they slide out to the side, then the gaps close. Rows of received rewards are stamped first.</summary>
public sealed class VerticalElementsEjectManager : Component
{
    private const float StampSeconds = 0.35f;

    [FromScene] private VerticalGroup vertical = null!;

    /// <summary>Placeholder that fills a removed row's gap in the list until the gap closes.</summary>
    [FromScene] private Template emptyElement = null!;

    /// <summary>Parent of the rows while they slide out. It lies outside the list, so the list's layout ignores these rows.</summary>
    [FromScene] private SceneObject ejector = null!;

    /// <summary>How long the rows take to slide out, and the gaps to close, in seconds.</summary>
    [FromScene] private float ejectSpeed = 0.3f, repackSpeed = 0.25f;
    private readonly List<Step> runs = [];
    private List<SceneObject> registered = [];

    /// <summary>
    /// Stamps the rows, then removes them from the list. Each row must contain a <see cref="ReceivedStamp"/>. The returned step ends when the gaps
    /// have closed.
    /// </summary>
    /// <param name="onComplete">Called when the gaps have closed. Not called if <see cref="Clear"/> runs before that.</param>
    public Step StampAndRemove(IReadOnlyList<SceneObject> rows, Action? onComplete = null) => Start(StampAndEject(rows, onComplete));

    /// <summary>
    /// Moves a row from the list to <see cref="ejector"/>, without changing its position on the screen. <see cref="Eject"/> then removes it.
    /// </summary>
    public void Register(SceneObject element)
    {
        element.SetParent(ejector, keepPlace: true);
        registered.Add(element);
    }

    /// <summary>Slides all registered rows out and destroys them. May be called again while earlier rows are still moving.</summary>
    /// <param name="emptyElements">Placeholders that fill the rows' gaps in the list. They shrink when the rows have gone.</param>
    /// <param name="onComplete">Called when the last gap has closed.</param>
    public Step Eject(IReadOnlyList<SceneObject> emptyElements, Action? onComplete)
    {
        var rows = registered;
        registered = [];
        return Start(SlideOut(rows, emptyElements, onComplete));
    }

    /// <summary>
    /// Stops all animations and destroys the rows that are still sliding out, without calling their callbacks. Called before the list is filled anew.
    /// </summary>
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
        foreach (var row in rows) row.GetBelow<ReceivedStamp>()!.Appear();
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

    private IEnumerator SlideOut(List<SceneObject> rows, IReadOnlyList<SceneObject> emptyElements, Action? onComplete)
    {
        if (emptyElements.Count > 0)
        {
            var aside = -2 * emptyElements[0].Transform.Size.X;
            yield return AnimateAndDestroy(rows, row => Game.Tweens.Create().MoveLocalX(row.Transform, aside, ejectSpeed).SetEase(EaseType.easeInCubic));
            // The placeholders shrink to a negative height: they also have to cancel the list's spacing, or the rows below would jump when they are
            // destroyed.
            yield return AnimateAndDestroy(emptyElements,
                place =>
                    Game.Tweens.Create().Resize(place.Transform, new(place.Transform.Size.X, -vertical.Spacing), repackSpeed).SetEase(EaseType.easeOutQuint));
        }
        onComplete?.Invoke();
    }

    private static IEnumerator AnimateAndDestroy(IReadOnlyList<SceneObject> objects, Func<SceneObject, Tween> move)
    {
        foreach (var tween in objects.Select(move).ToArray()) yield return tween;
        foreach (var gone in objects) gone.Destroy();
    }
}
