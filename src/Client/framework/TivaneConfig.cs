using QIR.CORVANTE;

namespace Tivane;

/// <summary>The settings that are chosen when the application is built. Nothing changes them at run time.</summary>
public sealed class TivaneConfig : ConfigBase
{
    /// <summary>Attribution events go to the production environment rather than to the sandbox.</summary>
    [FromScene] public bool IsProduction;

    [FromScene] public string Name = "";

    /// <summary>Key and IV texts of the asset index.</summary>
    [FromScene] public string AssetEncryptKey = "";
    [FromScene] public string AssetEncryptIv = "";

    /// <summary>Key and IV texts of the pack index.</summary>
    [FromScene] public string VerdoEncryptKey = "";
    [FromScene] public string VerdoEncryptIv = "";

    /// <summary>Key and IV texts of the saved login. They can never change, or every player loses the account of his device.</summary>
    [FromScene] public string LoginEncryptKey = "";
    [FromScene] public string LoginEncryptIv = "";

    /// <summary>Key and IV texts of the file that remembers scheduled notifications. They can never change either.</summary>
    [FromScene] public string NotificationEncryptKey = "";
    [FromScene] public string NotificationEncryptIv = "";

    /// <summary>The server environment to take from the list; empty when none is named.</summary>
    [FromScene] public string TargetEnvironment = "";

    /// <summary>Address of the environment list.</summary>
    [FromScene] public string EnvironmentUrl = "";

    /// <summary>Base address of the web pages: terms, inquiry and the like.</summary>
    [FromScene] public string InfoUrl = "";

    [FromScene] public string ApplicationIdentifier = "";
    [FromScene] public string SigningTeamIdentifier = "";

    /// <summary>Sent with the request for the environment list.</summary>
    [FromScene] public string VersionToken = "";

    /// <summary>Where the update-required pop-up leads: the address of a store, or a page's path below the information address.</summary>
    [FromScene] public string GooglePlayURL = "";
    [FromScene] public string AppStoreURL = "";

    /// <summary>Log in through the developer login.</summary>
    [FromScene] public bool UseDebugLogin;

    /// <summary>Let the player pick an environment when there is a choice.</summary>
    [FromScene] public bool UseEnvironmentSelect;

    /// <summary>Fit screens to a simulated safe area.</summary>
    [FromScene] public bool UseDebugSafeArea;

    /// <summary>Start with the scenario test view.</summary>
    [FromScene] public bool IsScenarioPlayerMode;
}
