using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A small figure of an idol in one of her dresses. Load the dress, then a controller, then let her move; what she does is up to the model's
/// animator alone. The latest request wins: what comes late for an earlier one is dropped. What can't be had is left out, and nothing waits for it.
/// </summary>
public class MiniCharacter : Component
{
    private readonly Dictionary<AttachPoint, SceneObject> attachItem = [], attachParticle = [], attachEmotion = [], targetTransform = [];

    /// <summary>The bones of the common model, unless a scene names others.</summary>
    [FromScene] private List<AttachTargetPair> attachTargetPath =
        [.. Enum.GetValues<AttachPoint>().Select(static point => new AttachTargetPair { Key = point, targetPath = $"Figure/{point}" })];

    private SceneObject? character;
    private int requests;

    /// <summary>There is a new model. Gets this component's object.</summary>
    public event Action<SceneObject>? OnCreatedModel;

    /// <summary>All is about to be cleared away. Gets this component's object.</summary>
    public event Action<SceneObject>? OnPrevDeleteModel;

    /// <summary>The model; none until one has been loaded.</summary>
    public SceneObject? Character => character.Exists() ? character : null;

    /// <summary>The model's, once it has a controller.</summary>
    protected Animator? animator { get; private set; }

    /// <param name="dressId">What she wears.</param>
    /// <param name="worldPositionStays">The model keeps its own size, whatever that of this object is.</param>
    public IEnumerator SetLoadCharacterAsset(string dressId, bool worldPositionStays)
    {
        var request = ++requests;
        Template? template = null;
        // On its way already while the old one is seen for the last time.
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

    /// <summary>What she does already is not begun anew.</summary>
    public void PlayMotion(string motion) => Play(motion, null, Animator.NoTime);

    /// <param name="motion">The state of her animator.</param>
    /// <param name="layer">Its layer.</param>
    /// <param name="normalizedTime">Where it begins: 0 at its beginning, 1 at its end.</param>
    public void PlayMotion(string motion, int layer, float normalizedTime) => Play(motion, layer, normalizedTime);

    /// <summary>She passes over into it.</summary>
    /// <param name="motion">The state of her animator.</param>
    /// <param name="transition">How many seconds that takes.</param>
    /// <param name="layer">Its layer.</param>
    /// <param name="offset">Where it begins, in seconds.</param>
    public void PlayMotion(string motion, float transition, int layer, float offset)
    {
        if (Character is not null && animator.Exists()) animator.CrossFade(motion, transition, layer, offset);
    }

    /// <summary>From its beginning, also when she is in the midst of it.</summary>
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

    /// <summary>Takes the model away, with all that hangs on it and all that is still on its way.</summary>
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
        if (worldPositionStays) StayInWorld(character.Transform);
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
        if (worldPositionStays) StayInWorld(thing.Transform);
    }

    /// <summary>The model itself where it has no such bone.</summary>
    private SceneObject FindBone(AttachPoint point) =>
        attachTargetPath.Find(pair => pair.Key == point) is { } pair && character!.Find(pair.targetPath) is { } bone ? bone : character!;

    private void Fix(Dictionary<AttachPoint, SceneObject> attached)
    {
        if (attached.TryGetValue(AttachPoint.Fix, out var thing) && IsMirrored(thing)) StartStep(TurnBack(thing));
    }

    /// <summary>As soon as the motion has begun, a thing is put where it would be if she weren't turned.</summary>
    private IEnumerator TurnBack(SceneObject thing)
    {
        while (animator.Exists() && animator.NormalizedTime() <= 0) yield return null;
        if (!thing.Exists() || Character is not { } model || !IsMirrored(thing)) yield break;
        var (place, axis) = (thing.Transform.WorldPosition, model.Transform.WorldPosition);
        thing.Transform.WorldPosition = new(2 * axis.X - place.X, place.Y, 2 * axis.Z - place.Z);
        if (Matrix4x4.Decompose(thing.Parent!.Transform.World, out _, out var rotation, out _)) thing.Transform.Rotation = Quaternion.Inverse(rotation);
    }

    private static bool IsMirrored(SceneObject thing) => thing.Transform.World.M33 < 0;

    /// <summary>What a new object has as its place, turn and size below its parent becomes that in the scene.</summary>
    private static void StayInWorld(Transform created)
    {
        var (place, turn, size) = (created.LocalPosition, created.Rotation, created.Scale);
        if (!Matrix4x4.Decompose(created.Object.Parent!.Transform.World, out var scale, out var rotation, out _)) return;
        created.WorldPosition = place;
        (created.Rotation, created.Scale) = (Quaternion.Inverse(rotation) * turn, size / scale);
    }

    /// <summary>The bone of a point, by its path below the model.</summary>
    public sealed class AttachTargetPair
    {
        public AttachPoint Key;
        public string targetPath = "";
    }
}
