namespace Tivane.Engine;

/// <summary>
/// Settings for <see cref="IAttribution"/>, the advertising measurement; <see cref="AttributionConfiguration"/> describes them. Without this
/// component in the start scene it is never started.
/// </summary>
public sealed class AttributionSettings : Component
{
    [FromScene] public string AppToken { get; set; } = "";

    [FromScene] public LogKind LogLevel { get; set; }

    [FromScene] public bool SendsInBackground { get; set; }

    [FromScene] public bool BuffersEvents { get; set; }

    [FromScene] public bool OpensDeferredLinks { get; set; }

    /// <summary>Not set by the scene, but by the client: it depends on the server that the client uses.</summary>
    public AttributionEnvironment Environment { get; set; }
}
