namespace QIR.CORVANTE;

/// <summary>Points to the configuration that this build of the application carries. It lies among the built-in assets under its class's name.</summary>
public abstract class ConfigProviderBase<TClass, TConfig> : DataAsset
    where TClass : ConfigProviderBase<TClass, TConfig>
    where TConfig : ConfigBase
{
    protected static readonly string loadPath = typeof(TClass).Name;

    [FromScene] protected TConfig? configSource;

    private TConfig? config;

    public static TClass? Instance => Game.Assets.Find<TClass>(loadPath + Extension);

    /// <summary>A working copy, so that nothing can change the asset itself.</summary>
    public TConfig? Config => config ??= (TConfig?)configSource?.Copy();

    public TConfig? GetConfig() => Config;
}
