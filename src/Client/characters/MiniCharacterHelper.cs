using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Where the small figures' assets lie, and what their motions are called.</summary>
public static class MiniCharacterHelper
{
    public const string BasePath = "Tivane/MiniCharacter/";
    public const string CharacterBasePath = "Character/{0}/{1}.prefab";
    public const string ItemBasePath = "Item/{0}.prefab";
    public const string ParticleBasePath = "Particle/{0}.prefab";
    public const string EmotionBasePath = "Emotion/{0}.prefab";

    /// <summary>The controllers, by the places where figures live.</summary>
    public const string HomeMotion = "Home", LiveMotion = "Live", TrainingBoardMotion = "TrainingBoard";

    public const string waitAnimationName = "221010101";
    public const string walkAnimationName = "221010201";
    public const string resultWaitAnimationName = "222010101";
    public const string resultRankSAnimationName = "222020101";
    public const string resultRankAAnimationName = "222020201";
    public const string resultRankBAnimationName = "222020301";
    public const string resultRankCAnimationName = "222020401";

    /// <summary>Degrees about the vertical axis. Unturned, she faces left.</summary>
    public const float normalRotation = 0, flipRotation = 180;

    private const string characterContorollerBasePath = BasePath + "Character/{0}/Animation/{1}/CharacterController" + AnimatorController.Extension;

    public static string GetCharacterPath(string dressId) => BasePath + string.Format(CharacterBasePath, dressId, dressId);

    public static string GetItemPath(string id) => BasePath + string.Format(ItemBasePath, id);

    public static string GetParticlePath(string id) => BasePath + string.Format(ParticleBasePath, id);

    public static string GetEmotionPath(string id) => BasePath + string.Format(EmotionBasePath, id);

    /// <param name="dressId">What she wears.</param>
    /// <param name="contorollerType">Such as <see cref="HomeMotion"/>.</param>
    /// <param name="onDone">Gets the controller, or none where there is none.</param>
    public static IEnumerator LoadCharacterContoroller(string dressId, string contorollerType, Action<AnimatorController?>? onDone) =>
        AssetBundleService.Instance.LoadOptionalAssetAsync<AnimatorController>(string.Format(characterContorollerBasePath, dressId, contorollerType),
            controller => onDone?.Invoke(controller));

    /// <summary>The rotation that turns a model to the other side.</summary>
    public static Quaternion FlipDirection(Transform model) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, (IsTurned(model) ? normalRotation : flipRotation) * MathF.PI / 180);

    public static bool IsTurned(Transform model) => model.Rotation.Y > 0;

    /// <param name="character">What moves.</param>
    /// <param name="target">Where to, seen from its parent.</param>
    /// <param name="moveSpeed">How many seconds it takes.</param>
    public static Tween MoveCharacter(SceneObject character, Vector3 target, float moveSpeed) =>
        Game.Tweens.Create().MoveLocal(character.Transform, target, moveSpeed);

    /// <summary>The same as a step, which ends when she is there.</summary>
    public static IEnumerator WaitEndMoveCharacter(SceneObject character, Vector3 target, float moveSpeed)
    {
        yield return MoveCharacter(character, target, moveSpeed);
    }
}
