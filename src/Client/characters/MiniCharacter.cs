using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A small figure of an idol. First load the dress, then an animator controller, then play motions. If a new dress is requested, everything that is
/// still loading for the previous one is discarded. A part that can't be loaded is left out.
/// </summary>
public class MiniCharacter : Component
{
    /// <summary>The attached objects by attach point, and (in targetTransform) the bones to which they are attached.</summary>
    private readonly Dictionary<AttachPoint, SceneObject> attachItem = [], attachParticle = [], attachEmotion = [], targetTransform = [];

    /// <summary>The bone for each attach point. These default paths fit all of the game's models.</summary>
    [FromScene] private List<AttachTargetPair> attachTargetPath =
        [.. Enum.GetValues<AttachPoint>().Select(static point => new AttachTargetPair { Key = point, targetPath = $"Figure/{point}" })];

    private SceneObject? character;

    /// <summary>
    /// Increases when a dress is requested and when the model is removed. Code that has waited for a load compares it, and discards what was loaded
    /// for an earlier model.
    /// </summary>
    private int requests;

    /// <summary>Raised when a new model has been created. The argument is this component's object.</summary>
    public event Action<SceneObject>? OnCreatedModel;

    /// <summary>
    /// Raised when <see cref="AllClear"/> begins to remove the model, but not when a new dress replaces it. The argument is this component's object.
    /// </summary>
    public event Action<SceneObject>? OnPrevDeleteModel;

    /// <summary>The model of the figure. Null until one has been loaded.</summary>
    public SceneObject? Character => character.Exists() ? character : null;

    /// <summary>The model's animator. Null until an animator controller has been loaded.</summary>
    protected Animator? animator { get; private set; }

    /// <param name="dressId">Id of the dress, which also determines the idol.</param>
    /// <param name="worldPositionStays">Whether the model keeps its own size and rotation, regardless of those of this object.</param>
    public IEnumerator SetLoadCharacterAsset(string dressId, bool worldPositionStays)
    {
        var request = ++requests;
        Template? template = null;
        // Starts loading while the previous model is still visible for one more frame.
        var load = AssetBundleService.Instance.StartStep(
            AssetBundleService.Instance.LoadOptionalAssetAsync<Template>(MiniCharacterHelper.GetCharacterPath(dressId), loaded => template = loaded));
        try
        {
            yield return null;
            if (request != requests) yield break;
            Clear();
            yield return load;
            if (request == requests) LoadedModel(template, worldPositionStays);
        }
        finally
        {
            load.Stop();
        }
    }

    public void SetLoadedCharacterController(AnimatorController? controller)
    {
        if (controller is null || Character?.Get<Animator>() is not { } found) return;
        animator = found;
        animator.Controller = controller;
    }

    /// <summary>Plays a motion. If it is already playing, it continues and doesn't start again.</summary>
    public void PlayMotion(string motion) => Play(motion, null, Animator.NoTime);

    /// <param name="motion">Name of the animator state.</param>
    /// <param name="layer">Layer of the animator.</param>
    /// <param name="normalizedTime">Where the motion starts, from 0 (its beginning) to 1 (its end).</param>
    public void PlayMotion(string motion, int layer, float normalizedTime) => Play(motion, layer, normalizedTime);

    /// <summary>Blends from the current motion into another one.</summary>
    /// <param name="motion">Name of the animator state.</param>
    /// <param name="transition">Duration of the blending, in seconds.</param>
    /// <param name="layer">Layer of the animator.</param>
    /// <param name="offset">Where the motion starts, in seconds from its beginning.</param>
    public void PlayMotion(string motion, float transition, int layer, float offset)
    {
        if (Character is not null && animator.Exists()) animator.CrossFade(motion, transition, layer, offset);
    }

    /// <summary>Plays a motion from its beginning, even if it is already playing.</summary>
    public void PlayBiginingMotion(string motion) => Play(motion, 0, 0);

    public IEnumerator SetLoadCharacterItem(string id, AttachPoint point, bool worldPositionStays) =>
        Attach(MiniCharacterHelper.GetItemPath(id), attachItem, point, worldPositionStays);

    public IEnumerator SetLoadCharacterParticle(string id, AttachPoint point, bool worldPositionStays) =>
        Attach(MiniCharacterHelper.GetParticlePath(id), attachParticle, point, worldPositionStays);

    public IEnumerator SetLoadCharacterEmotion(string id, AttachPoint point, bool worldPositionStays) =>
        Attach(MiniCharacterHelper.GetEmotionPath(id), attachEmotion, point, worldPositionStays);

    public void ClearItem(AttachPoint point) => Clear(attachItem, point);

    public void ClearParticle(AttachPoint point) => Clear(attachParticle, point);

    public void ClearEmotionAttach(AttachPoint point) => Clear(attachEmotion, point);

    /// <summary>Removes the model with everything attached to it. What is still loading for it will be discarded.</summary>
    public void AllClear()
    {
        OnPrevDeleteModel?.Invoke(Object);
        requests++;
        Clear();
    }

    protected virtual void LoadedModel(Template? template, bool worldPositionStays)
    {
        if (template is null) return;
        character = template.Create(Object);
        if (worldPositionStays) UseWorldValues(character.Transform);
        character.Transform.LocalPosition = Vector3.Zero;
        OnCreatedModel?.Invoke(Object);
    }

    private void Clear()
    {
        Object.DestroyChildren();
        (character, animator) = (null, null);
        foreach (var map in (ReadOnlySpan<Dictionary<AttachPoint, SceneObject>>)[attachItem, attachParticle, attachEmotion, targetTransform]) map.Clear();
    }

    private void Clear(Dictionary<AttachPoint, SceneObject> attached, AttachPoint point)
    {
        if (!attached.Remove(point, out var thing)) return;
        thing.Destroy();
        targetTransform.Remove(point);
    }

    private void Play(string motion, int? layer, float normalizedTime)
    {
        if (Character is null || !animator.Exists()) return;
        animator.Play(motion, layer, normalizedTime);
        Fix(attachItem);
        Fix(attachParticle);
        Fix(attachEmotion);
    }

    private IEnumerator Attach(string path, Dictionary<AttachPoint, SceneObject> attached, AttachPoint point, bool worldPositionStays)
    {
        var request = requests;
        Template? template = null;
        yield return AssetBundleService.Instance.LoadOptionalAssetAsync<Template>(path, loaded => template = loaded);
        if (template is null || Character is null || request != requests) yield break;
        Clear(attached, point);
        var bone = targetTransform[point] = FindBone(point);
        var thing = attached[point] = template.Create(bone);
        if (worldPositionStays) UseWorldValues(thing.Transform);
    }

    /// <summary>Returns the bone for an attach point, or the whole model if it has no such bone.</summary>
    private SceneObject FindBone(AttachPoint point) =>
        attachTargetPath.Find(pair => pair.Key == point) is { } pair && character!.Find(pair.targetPath) is { } bone ? bone : character!;

    private void Fix(Dictionary<AttachPoint, SceneObject> attached)
    {
        if (attached.TryGetValue(AttachPoint.Fix, out var thing) && IsMirrored(thing)) StartStep(MoveToUnturnedPosition(thing));
    }

    /// <summary>
    /// Keeps an attached object from being mirrored with the figure: waits until the motion has started, then puts the object where it would be if
    /// the figure were not turned round.
    /// </summary>
    private IEnumerator MoveToUnturnedPosition(SceneObject thing)
    {
        while (animator.Exists() && animator.NormalizedTime() <= 0) yield return null;
        if (!thing.Exists() || Character is not { } model || !IsMirrored(thing)) yield break;
        var (place, axis) = (thing.Transform.WorldPosition, model.Transform.WorldPosition);
        thing.Transform.WorldPosition = new(2 * axis.X - place.X, place.Y, 2 * axis.Z - place.Z);
        if (Matrix4x4.Decompose(thing.Parent!.Transform.World, out _, out var rotation, out _)) thing.Transform.Rotation = Quaternion.Inverse(rotation);
    }

    /// <summary>Whether the figure that carries the object has turned round.</summary>
    private static bool IsMirrored(SceneObject thing) => thing.Transform.World.M33 < 0;

    /// <summary>
    /// Keeps the numbers of a new object's position, rotation and scale, but applies them in the world instead of relative to the parent.
    /// </summary>
    private static void UseWorldValues(Transform created)
    {
        var (place, turn, size) = (created.LocalPosition, created.Rotation, created.Scale);
        if (!Matrix4x4.Decompose(created.Object.Parent!.Transform.World, out var scale, out var rotation, out _)) return;
        created.WorldPosition = place;
        (created.Rotation, created.Scale) = (Quaternion.Inverse(rotation) * turn, size / scale);
    }

    /// <summary>The bone that belongs to an attach point, as a path below the model.</summary>
    public sealed class AttachTargetPair
    {
        public AttachPoint Key;
        public string targetPath = "";
    }
}
