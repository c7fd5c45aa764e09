namespace QIR.CORVANTE;

public abstract class ConfigBase : DataAsset
{
    /// <summary>A development build: other first view, developer tools, build date on the title screen.</summary>
    [FromScene] public bool IsDevelopment;

    /// <summary>Whether the engine's log writes to the console.</summary>
    [FromScene] public bool IsOutputDebugLog;
}
