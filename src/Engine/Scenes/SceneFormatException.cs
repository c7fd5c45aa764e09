namespace Tivane.Engine;

/// <summary>Thrown when a scene, template or other text file contains errors. Lists all of them.</summary>
public sealed class SceneFormatException(IReadOnlyList<SceneError> errors) : FormatException(string.Join('\n', errors))
{
    public IReadOnlyList<SceneError> Errors => errors;
}
