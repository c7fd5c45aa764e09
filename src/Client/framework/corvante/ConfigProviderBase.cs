namespace QIR.CORVANTE;

/// <summary>Built-in asset that refers to the configuration of this build. Its file name is the name of its class.</summary>
public abstract class ConfigProviderBase<TClass, TConfig> : DataAsset
    where TClass : ConfigProviderBase<TClass, TConfig>
    where TConfig : ConfigBase
{
    protected static readonly string loadPath = typeof(TClass).Name;

    [FromScene] protected TConfig? configSource;

    private TConfig? config;

    public static TClass? Instance => Game.Assets.Find<TClass>(loadPath + Extension);

    /// <summary>A copy of <see cref="configSource"/>, so that changes to it leave the shared asset as it is.</summary>
    public TConfig? Config => config ??= (TConfig?)configSource?.Copy();

    public TConfig? GetConfig() => Config;
}
