using QIR.CORVANTE;

namespace Tivane;

/// <summary>What the program that starts the client decides for it. Set before the start-up scene opens.</summary>
public sealed class ClientOptions : Singleton<ClientOptions>
{
    /// <summary>The platform as which the client behaves.</summary>
    public PlatformType Platform { get; set; } = PlatformType.Android;

    /// <summary>Called with the configuration after it has been read, to change values for this run, such as those that launch options set.</summary>
    public Action<TivaneConfig> AdaptConfig { get; set; } = static _ => { };

    /// <summary>Gets the configured address of the list of server environments, which may be empty, and returns the address to use instead.</summary>
    public Func<string, string> ChooseEnvironmentUrl { get; set; } = static configured => configured;

    /// <summary>
    /// If set, the game's normal first view is not opened, and this is called at the end of the start-up. For developers who want to see another
    /// view.
    /// </summary>
    public Action? OpenInstead { get; set; }
}
