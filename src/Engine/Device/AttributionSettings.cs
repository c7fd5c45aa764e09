namespace Tivane.Engine;

/// <summary>How the device's <see cref="IAttribution"/> is started. Without these settings it is not.</summary>
public sealed class AttributionSettings : Component
{
    [FromScene] public string AppToken { get; set; } = "";

    [FromScene] public LogKind LogLevel { get; set; }

    [FromScene] public bool SendsInBackground { get; set; }

    [FromScene] public bool BuffersEvents { get; set; }

    [FromScene] public bool OpensDeferredLinks { get; set; }

    public AttributionEnvironment Environment { get; set; }
}
