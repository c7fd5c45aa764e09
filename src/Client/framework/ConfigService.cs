using QIR.CORVANTE;

namespace Tivane;

/// <summary>Holds the game's configuration, and the server environment that was selected at start-up.</summary>
public sealed class ConfigService : SingletonComponent<ConfigService>
{
    private TivaneConfig? config;

    /// <summary>Available from the first frame on, even before the service has been initialised.</summary>
    public TivaneConfig Config => config ??= Read();

    /// <summary>The selected server environment. Null until the start-up has selected one.</summary>
    public EnvironmentStruct? Environment { get; set; }

    /// <summary>Whether a server environment has been selected, so that requests can be sent.</summary>
    public bool IsSetuped => Environment is not null;

    private static TivaneConfig Read()
    {
        var config = TivaneConfigProvider.Instance?.GetConfig()
            ?? throw new InvalidOperationException("The application carries no configuration: content/TivaneConfigProvider.asset must name one as its configSource.");
        ClientOptions.Instance.AdaptConfig(config);
        return config;
    }
}
