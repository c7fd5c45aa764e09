using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asset paths of the idols' small figures, and names of their motions.</summary>
public static class MiniCharacterHelper
{
    public const string BasePath = "Tivane/MiniCharacter/";
    public const string CharacterBasePath = "Character/{0}/{1}.prefab";
    public const string ItemBasePath = "Item/{0}.prefab";
    public const string ParticleBasePath = "Particle/{0}.prefab";
    public const string EmotionBasePath = "Emotion/{0}.prefab";

    /// <summary>
    /// Names of the animator controllers. A figure has one for most screens, one for the live, its result and card draws, and one for the training
    /// board.
    /// </summary>
    public const string HomeMotion = "Home", LiveMotion = "Live", TrainingBoardMotion = "TrainingBoard";

    public const string waitAnimationName = "221010101";
    public const string walkAnimationName = "221010201";
    public const string resultWaitAnimationName = "222010101";
    public const string resultRankSAnimationName = "222020101";
    public const string resultRankAAnimationName = "222020201";
    public const string resultRankBAnimationName = "222020301";
    public const string resultRankCAnimationName = "222020401";

    /// <summary>Rotations about the vertical axis, in degrees. With the first one a figure faces left, with the second one right.</summary>
    public const float normalRotation = 0, flipRotation = 180;

    private const string characterContorollerBasePath = BasePath + "Character/{0}/Animation/{1}/CharacterController" + AnimatorController.Extension;

    public static string GetCharacterPath(string dressId) => BasePath + string.Format(CharacterBasePath, dressId, dressId);

    public static string GetItemPath(string id) => BasePath + string.Format(ItemBasePath, id);

    public static string GetParticlePath(string id) => BasePath + string.Format(ParticleBasePath, id);

    public static string GetEmotionPath(string id) => BasePath + string.Format(EmotionBasePath, id);

    /// <param name="dressId">Id of the figure's dress, which also contains the idol's number.</param>
    /// <param name="contorollerType">Name of the controller, such as <see cref="HomeMotion"/>.</param>
    /// <param name="onDone">Called with the controller, or with null if it can't be loaded.</param>
    public static IEnumerator LoadCharacterContoroller(string dressId, string contorollerType, Action<AnimatorController?>? onDone) =>
        AssetBundleService.Instance.LoadOptionalAssetAsync<AnimatorController>(string.Format(characterContorollerBasePath, dressId, contorollerType),
            controller => onDone?.Invoke(controller));

    /// <summary>Returns the rotation with which the model faces the opposite side.</summary>
    public static Quaternion FlipDirection(Transform model) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitY, (IsTurned(model) ? normalRotation : flipRotation) * MathF.PI / 180);

    /// <summary>Whether the model faces right.</summary>
    public static bool IsTurned(Transform model) => model.Rotation.Y > 0;

    /// <param name="character">The object to move.</param>
    /// <param name="target">Target position, relative to the object's parent.</param>
    /// <param name="moveSpeed">Duration of the move, in seconds.</param>
    public static Tween MoveCharacter(SceneObject character, Vector3 target, float moveSpeed) =>
        Game.Tweens.Create().MoveLocal(character.Transform, target, moveSpeed);

    /// <summary>Moves a figure like <see cref="MoveCharacter"/>. Ends when the figure has arrived.</summary>
    public static IEnumerator WaitEndMoveCharacter(SceneObject character, Vector3 target, float moveSpeed)
    {
        yield return MoveCharacter(character, target, moveSpeed);
    }
}
