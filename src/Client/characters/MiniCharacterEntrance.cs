using System.Collections;

namespace Tivane;

/// <summary>
/// Loads a small figure when this component's object is shown. When the object is hidden, the figure is unloaded, because its pictures need much
/// memory.
/// </summary>
[Requires(typeof(MiniCharacter))]
public sealed class MiniCharacterEntrance : Component
{
    [FromScene] private string dressId = "";
    [FromScene] private string contorollerType = MiniCharacterHelper.HomeMotion;

    /// <summary>Name of the animator state to play. If it is empty, the figure stands and waits.</summary>
    [FromScene] private string motion = "";

    /// <summary>Whether the figure faces right instead of left.</summary>
    [FromScene] private bool isTurned;

    protected override void OnEnable() => StartStep(Enter());

    protected override void OnDisable() => Get<MiniCharacter>()?.AllClear();

    private IEnumerator Enter()
    {
        var figure = Get<MiniCharacter>()!;
        yield return figure.SetLoadCharacterAsset(dressId, false);
        if (figure.Character is not { } model) yield break;
        if (isTurned) model.Transform.Rotation = MiniCharacterHelper.FlipDirection(model.Transform);
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, contorollerType, figure.SetLoadedCharacterController);
        if (motion.Length > 0) figure.PlayMotion(motion);
    }
}
