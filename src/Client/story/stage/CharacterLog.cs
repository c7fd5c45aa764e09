using System.Numerics;

namespace Tivane;

/// <summary>How an idol stands on the stage after a command.</summary>
public sealed record CharacterLog
{
    /// <summary>Her dress and pose.</summary>
    public int BodyId { get; init; }

    /// <summary>Her mood.</summary>
    public int FaceId { get; init; }

    /// <summary>What lies over her face; empty for nothing.</summary>
    public string OptionPath { get; init; } = "";

    public Vector3 Position { get; init; }

    public Vector3 Scale { get; init; } = Vector3.One;

    /// <summary>The states last played: of her motion, and of the way in which she comes forward.</summary>
    public string AnimationType { get; init; } = nameof(ScenarioAnimation.Type.None);

    public string AddAnimationType { get; init; } = nameof(ScenarioAnimation.Type.None);
}
