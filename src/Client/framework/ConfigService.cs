using QIR.CORVANTE;

namespace Tivane;

/// <summary>Holds the configuration, and the server environment that start-up has selected.</summary>
public sealed class ConfigService : SingletonComponent<ConfigService>
{
    private TivaneConfig? config;

    /// <summary>What this run changes in it, such as for developers.</summary>
    public static Action<TivaneConfig> Adapt { get; set; } = static _ => { };

    /// <summary>Readable from the first frame on, also before the service reports that it is initialised.</summary>
    public TivaneConfig Config => config ??= Read();

    public EnvironmentStruct? Environment { get; set; }

    public bool IsSetuped => Environment is not null;

    private static TivaneConfig Read()
    {
        var config = TivaneConfigProvider.Instance?.GetConfig()
            ?? throw new InvalidOperationException("The application carries no configuration: content/TivaneConfigProvider.asset must name one as its configSource.");
        Adapt(config);
        return config;
    }
}
