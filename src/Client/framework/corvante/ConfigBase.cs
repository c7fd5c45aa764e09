namespace QIR.CORVANTE;

public abstract class ConfigBase : DataAsset
{
    /// <summary>Whether this is a development build: it shows error details, the build date on the title screen and tools for developers.</summary>
    [FromScene] public bool IsDevelopment;

    /// <summary>Whether the engine's log writes to the console.</summary>
    [FromScene] public bool IsOutputDebugLog;
}
