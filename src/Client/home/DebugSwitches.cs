using QIR.CORVANTE;

namespace Tivane;

/// <summary>Settings for developers in the header's menu, stored on the device by their name. For players, all of them are off.</summary>
public static class DebugSwitches
{
    public const string HideFrameRate = "HideFrameRate";

    /// <summary>Plays every live automatically, without touches by the player.</summary>
    public const string AutoPlay = "AutoPlay";

    public static bool IsOn(string name) => ConfigService.Instance.Config.IsDevelopment && Game.Preferences.Get(name, "0") != "0";

    public static void Set(string name, bool isOn) => Game.Preferences.Set(name, isOn ? "1" : "0");
}
