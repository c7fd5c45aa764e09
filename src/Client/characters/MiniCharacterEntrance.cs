using System.Collections;

namespace Tivane;

/// <summary>Lets a small figure enter when her object is shown, as the scene has dressed her. Hidden, she is let go: her pictures are large.</summary>
[Requires(typeof(MiniCharacter))]
public sealed class MiniCharacterEntrance : Component
{
    [FromScene] private string dressId = "";
    [FromScene] private string contorollerType = MiniCharacterHelper.HomeMotion;

    /// <summary>What she does; unless it is named, she waits.</summary>
    [FromScene] private string motion = "";

    /// <summary>She faces right.</summary>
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
