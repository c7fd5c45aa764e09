using QIR.CORVANTE;

namespace Tivane;

/// <summary>The game's settings, chosen when the application is built. Launch options can change some of them for one run.</summary>
public sealed class TivaneConfig : ConfigBase
{
    /// <summary>Whether attribution events are sent to the production environment instead of the sandbox.</summary>
    [FromScene] public bool IsProduction;

    /// <summary>The name of this configuration, for its authors. The game doesn't read it.</summary>
    [FromScene] public string Name = "";

    /// <summary>Key and initialisation vector, as texts, that decrypt the index of the asset packages.</summary>
    [FromScene] public string AssetEncryptKey = "";
    [FromScene] public string AssetEncryptIv = "";

    /// <summary>Key and initialisation vector, as texts, that decrypt the index of the sound and movie packs.</summary>
    [FromScene] public string VerdoEncryptKey = "";
    [FromScene] public string VerdoEncryptIv = "";

    /// <summary>
    /// Key and initialisation vector, as texts, for the login saved on the device. They must never change, or all players lose the account on their
    /// device.
    /// </summary>
    [FromScene] public string LoginEncryptKey = "";
    [FromScene] public string LoginEncryptIv = "";

    /// <summary>
    /// Key and initialisation vector, as texts, for the file of scheduled notifications. They must never change, or the game can't read existing
    /// files.
    /// </summary>
    [FromScene] public string NotificationEncryptKey = "";
    [FromScene] public string NotificationEncryptIv = "";

    /// <summary>
    /// The name of the server environment to use. If the list of environments doesn't contain it, the first one is used, or the one that the player
    /// chooses.
    /// </summary>
    [FromScene] public string TargetEnvironment = "";

    /// <summary>The address from which the list of server environments is loaded.</summary>
    [FromScene] public string EnvironmentUrl = "";

    /// <summary>
    /// The base address of the web pages with the terms of service, news and so on. If it is empty, the game server's own pages are used.
    /// </summary>
    [FromScene] public string InfoUrl = "";

    // Identify the application to the app stores. The game doesn't read them.
    [FromScene] public string ApplicationIdentifier = "";
    [FromScene] public string SigningTeamIdentifier = "";

    /// <summary>Identifies this build in the request for the list of server environments.</summary>
    [FromScene] public string VersionToken = "";

    /// <summary>
    /// Where the pop-up for a required update leads: the address of a store page, or the path of a page below <see cref="InfoUrl"/>.
    /// </summary>
    [FromScene] public string GooglePlayURL = "";
    [FromScene] public string AppStoreURL = "";

    /// <summary>Whether the login screen for developers is used, on which any user can be chosen.</summary>
    [FromScene] public bool UseDebugLogin;

    /// <summary>
    /// Whether the player can choose a server environment when there are several and <see cref="TargetEnvironment"/> is none of them.
    /// </summary>
    [FromScene] public bool UseEnvironmentSelect;

    /// <summary>Whether screens leave out the edges that a phone with rounded corners would hide, on any device.</summary>
    [FromScene] public bool UseDebugSafeArea;

    /// <summary>Whether a development build starts with the test view for stories. A missing voice is then an error of the story's script.</summary>
    [FromScene] public bool IsScenarioPlayerMode;
}
