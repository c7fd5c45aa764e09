using System.Numerics;

namespace Tivane;

/// <summary>What an idol on the stage looks like after a command of the script. Stored for stepping back.</summary>
public sealed record CharacterLog
{
    /// <summary>Id of the idol's body picture, which shows one dress in one pose.</summary>
    public int BodyId { get; init; }

    /// <summary>Id of the idol's facial expression.</summary>
    public int FaceId { get; init; }

    /// <summary>Path of the picture over the idol's face, such as tears; empty for none.</summary>
    public string OptionPath { get; init; } = "";

    public Vector3 Position { get; init; }

    public Vector3 Scale { get; init; } = Vector3.One;

    /// <summary>Name of the state last played on <see cref="ScenarioCharacterManager.AnimationLayer"/>: the idol's own motion.</summary>
    public string AnimationType { get; init; } = nameof(ScenarioAnimation.Type.None);

    /// <summary>Name of the state last played on <see cref="ScenarioCharacterManager.AddAnimationLayer"/>: the idol steps forward or back.</summary>
    public string AddAnimationType { get; init; } = nameof(ScenarioAnimation.Type.None);
}
