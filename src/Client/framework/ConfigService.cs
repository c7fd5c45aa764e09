using QIR.CORVANTE;

namespace Tivane;

/// <summary>Holds the configuration, and the server environment that start-up has selected.</summary>
public sealed class ConfigService : SingletonComponent<ConfigService>
{
    private TivaneConfig? config;

    /// <summary>Readable from the first frame on, also before the service reports that it is initialised.</summary>
    public TivaneConfig Config => config ??= TivaneConfigProvider.Instance?.GetConfig()
        ?? throw new InvalidOperationException("The application carries no configuration: content/TivaneConfigProvider.asset must name one as its configSource.");

    public EnvironmentStruct? Environment { get; set; }

    public bool IsSetuped => Environment is not null;
}
