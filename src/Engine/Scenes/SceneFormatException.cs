namespace Tivane.Engine;

/// <summary>A scene or template can't be built as written.</summary>
public sealed class SceneFormatException(IReadOnlyList<SceneError> errors) : FormatException(string.Join('\n', errors))
{
    public IReadOnlyList<SceneError> Errors => errors;
}
