namespace Tivane.Engine;

/// <summary>
/// Settings for <see cref="IAttribution"/>, the advertising measurement. Without this component in the start scene it is never started.
/// </summary>
public sealed class AttributionSettings : Component
{
    [FromScene] public string AppToken { get; set; } = "";

    [FromScene] public LogKind LogLevel { get; set; }

    [FromScene] public bool SendsInBackground { get; set; }

    [FromScene] public bool BuffersEvents { get; set; }

    [FromScene] public bool OpensDeferredLinks { get; set; }

    public AttributionEnvironment Environment { get; set; }
}
