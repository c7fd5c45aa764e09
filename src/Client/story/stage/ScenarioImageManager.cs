/*
 * Runs the script commands that show, hide, move, zoom and animate keyed pictures, and can take
 * them back. Each command acts on the live picture in `images` and writes the resulting state
 * under its index into `logs`. Creation starts loading a sprite, and fades in, moves and zooms are
 * queued on the picture until that has ended. `BackLog` fetches an earlier snapshot and makes the
 * live pictures match it, without replaying commands. `Reset` empties both collections.
 */
using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows pictures of things in front of the idols or behind them, for example a letter, a phone or a map.</summary>
public sealed class ScenarioImageManager : Component, ScenarioPlayer.IScenarioCommandManager
{
    /// <summary>
    /// Copying only the dictionary is enough, because a `Log` is immutable: commands replace
    /// entries using `with`, so a change to the copy leaves the earlier snapshot as it was.
    /// </summary>
    private readonly ScenarioSnapshots<OrderedDictionary<string, Log>> logs = new(static last => new(last));
    /// <summary>
    /// Holds the same keys as the newest snapshot once a command has finished, which lets commands
    /// index the snapshot after finding the key here. Pictures that are fading out have already
    /// left it.
    /// </summary>
    private readonly Dictionary<string, ScenarioImage> images = [];

    [FromScene] private ScenarioClickedSkipManager skipManager = null!;
    [FromScene] private SceneObject frontRoot = null!, backRoot = null!;
    [FromScene] private Template animationTemplate = null!;

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands =>
    [
        new("ShowImage", new(CommandShowImage, BackLog)),
        new("HideImage", new(CommandHideImage, BackLog)),
        new("MoveImage", new(CommandMoveImage, BackLog)),
        new("ZoomImage", new(CommandZoomImage, BackLog)),
        new("AnimationImage", new(CommandAnimationImage, BackLog)),
    ];

    public void Reset()
    {
        DestroyAll();
        logs.Clear();
    }

    private IScenarioCommanded? CommandShowImage(int index, List<string> parameters, bool skip)
    {
        var path = ScenarioHelper.GetString(parameters, 1, null, nameof(CommandShowImage));
        var key = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandShowImage));
        var seconds = ScenarioHelper.GetInt(parameters, 2, 0, nameof(CommandShowImage)) / 1000f;
        var place = new Vector3(ScenarioHelper.GetInt(parameters, 3, 0, nameof(CommandShowImage)),
            ScenarioHelper.GetInt(parameters, 4, 0, nameof(CommandShowImage)), 0);
        var isFront = ScenarioHelper.GetBool(parameters, 5, true, nameof(CommandShowImage));
        // Checked before anything is created or logged, so a duplicate key leaves both the stage
        // and the snapshots unchanged.
        if (images.ContainsKey(key)) throw new ArgumentException($"There is a picture {key} already.");
        var log = new Log(path, place, Vector3.One, isFront, nameof(ScenarioAnimation.Type.None));
        var image = Create(key, log);
        // The fade waits for the sprite, so loading time doesn't use up its duration. With 0
        // seconds no fade is queued, and the picture appears as soon as it has loaded.
        if (seconds > 0) image.Picture.CallOrAddLoadedAction(_ => Fade(image, seconds, true));
        logs.Add(index)[key] = log;
        return null;
    }

    /// <summary>
    /// Hides the picture with the given key, or all pictures if it is empty. Another picture can get the key at once, even while the old one is
    /// fading out.
    /// </summary>
    private IScenarioCommanded? CommandHideImage(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, "", nameof(CommandHideImage));
        var seconds = ScenarioHelper.GetInt(parameters, 1, 0, nameof(CommandHideImage)) / 1000f;
        // The keys are copied to an array because the loop below removes entries from `images`. An
        // unknown key gives an empty array and ends the command without a snapshot.
        string[] keys = key.Length == 0 ? [.. images.Keys] : images.ContainsKey(key) ? [key] : [];
        if (key.Length > 0 && keys.Length == 0) return null;
        var now = logs.Add(index);
        foreach (var each in keys)
        {
            now.Remove(each);
            images.Remove(each, out var image);
            // `image` is declared inside the loop, so each callback destroys its own picture. It
            // must pass the object and not the key, which may belong to a new picture by the time
            // the fade ends.
            if (seconds > 0) Fade(image!, seconds, false).OnComplete(() => Destroy(image!));
            else Destroy(image!);
        }
        return null;
    }

    private IScenarioCommanded? CommandMoveImage(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandMoveImage));
        if (!images.TryGetValue(key, out var image)) return null;
        // The start is the logged target, not the place on screen. If a picture is still on its
        // way to (300, 0) and the script gives only y = 50, the new target is (300, 50).
        var from = logs.Last![key].Position;
        var to = new Vector3(ScenarioHelper.GetInt(parameters, 1, (int)from.X, nameof(CommandMoveImage)),
            ScenarioHelper.GetInt(parameters, 2, (int)from.Y, nameof(CommandMoveImage)), 0);
        var seconds = ScenarioHelper.GetInt(parameters, 3, 0, nameof(CommandMoveImage)) / 1000f;
        var ease = ScenarioHelper.GetEnum<EaseType>(parameters, 4, EaseType.linear, nameof(CommandMoveImage));
        // The tween may start later, when the picture has loaded, but the target is logged at once
        // below.
        image.Picture.CallOrAddLoadedAction(_ => skipManager.Move(image.Object.Transform, to, seconds, ease));
        var now = logs.Add(index);
        now[key] = now[key] with { Position = to };
        return null;
    }

    private IScenarioCommanded? CommandZoomImage(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandZoomImage));
        var width = ScenarioHelper.GetInt(parameters, 1, null, nameof(CommandZoomImage));
        // The script gives percentages, and a missing height takes the width: 50 alone gives a
        // scale of (0.5, 0.5, 1).
        var scale = new Vector3(width / 100f, ScenarioHelper.GetInt(parameters, 2, width, nameof(CommandZoomImage)) / 100f, 1);
        var seconds = ScenarioHelper.GetInt(parameters, 3, 0, nameof(CommandZoomImage)) / 1000f;
        var ease = ScenarioHelper.GetEnum<EaseType>(parameters, 4, EaseType.linear, nameof(CommandZoomImage));
        if (!images.TryGetValue(key, out var image)) return null;
        image.Picture.CallOrAddLoadedAction(_ => skipManager.Scale(image.Object.Transform, scale, seconds, ease));
        var now = logs.Add(index);
        now[key] = now[key] with { Scale = scale };
        return null;
    }

    private IScenarioCommanded? CommandAnimationImage(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandAnimationImage));
        var state = ScenarioHelper.GetString(parameters, 1, nameof(ScenarioAnimation.Type.Shake), nameof(CommandAnimationImage));
        if (!images.TryGetValue(key, out var image)) return null;
        // Played at once, even while the sprite is loading, since the animation belongs to the
        // object made from the template.
        image.Animation.Play(state, false, 0);
        var now = logs.Add(index);
        now[key] = now[key] with { AnimationType = state };
        return null;
    }

    private void BackLog(int index)
    {
        // Without an earlier snapshot the empty dictionary makes the loop below remove all
        // pictures.
        var last = logs.Back(index) ?? [];
        // A picture that is still loading has queued actions, some of which belong to undone commands. It is removed here and created anew below.
        foreach (var (key, image) in images.ToArray())
            if (!last.ContainsKey(key) || !image.Picture.HasEnded) Destroy(key);
        foreach (var (key, log) in last)
        {
            if (!images.TryGetValue(key, out var image))
            {
                // No fade is queued here: a recreated picture takes its logged place, scale and
                // animation, and shows up when loaded.
                Create(key, log);
                continue;
            }
            Place(image, log);
            image.Animation.Play(log.AnimationType, true, 0);
        }
    }

    private static void Place(ScenarioImage image, Log log) => (image.Object.Transform.Position, image.Object.Transform.Scale) = (log.Position, log.Scale);

    /// <summary>
    /// Registers the picture before loading begins, so later commands can find it and queue their
    /// actions. The key must be free, as `Add` throws on a duplicate.
    /// </summary>
    private ScenarioImage Create(string key, Log log)
    {
        var animation = animationTemplate.Create<ScenarioAnimation>(log.Front ? frontRoot : backRoot);
        var image = new ScenarioImage(animation.Object, animation.Object.GetBelow<Image>()!, animation, new());
        images.Add(key, image);
        Place(image, log);
        animation.Play(log.AnimationType, false, 0);
        // Stays off until the sprite arrives, so that no empty image is drawn. If the asset yields
        // null, it remains off.
        image.Image.Enabled = false;
        image.Picture.LoadFunction = Load();
        image.Picture.Load(this);
        return image;

        IEnumerator Load() => AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(log.Path, sprite =>
        {
            image.Picture.Instance = image.Image.Sprite = sprite;
            // Gives the image the sprite's own size, which is what makes a scale of 1 mean the
            // original size.
            image.Image.SetNativeSize();
            image.Image.Enabled = sprite is not null;
        });
    }

    /// <summary>
    /// The start value depends only on the direction, not on the current alpha: fading out runs
    /// from 1 to 0, even if a fade in was under way.
    /// </summary>
    private Tween Fade(ScenarioImage image, float seconds, bool isFadeIn) =>
        skipManager.GetTween().Alpha(image.Image, isFadeIn ? 1 : 0, seconds).SetFrom(isFadeIn ? 0 : 1).UpdateNow();

    private void Destroy(string key)
    {
        if (images.Remove(key, out var image)) Destroy(image);
    }

    /// <summary>
    /// Leaves `images` alone, so the caller must have removed the entry already.
    /// </summary>
    private static void Destroy(ScenarioImage image)
    {
        image.Picture.CallRemoved();
        image.Object.Destroy();
    }

    private void DestroyAll()
    {
        foreach (var key in images.Keys.ToArray()) Destroy(key);
    }

    /// <summary>
    /// Moves and zooms change the transform of `Object`, while fades change the alpha of `Image`,
    /// which lies below it.
    /// </summary>
    private sealed record ScenarioImage(SceneObject Object, Image Image, ScenarioAnimation Animation, ScenarioLoadingObject<Sprite> Picture);

    /// <param name="Path">Asset path of the picture.</param>
    /// <param name="Position">Position relative to the anchor.</param>
    /// <param name="Scale">1 for the picture's original size.</param>
    /// <param name="Front">Whether the picture is in front of the idols.</param>
    /// <param name="AnimationType">Name of the animator state last played.</param>
    private sealed record Log(string Path, Vector3 Position, Vector3 Scale, bool Front, string AnimationType);
}
