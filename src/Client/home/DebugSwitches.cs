using QIR.CORVANTE;

namespace Tivane;

/// <summary>What developers switch on in the header's menu, kept on the device by name. For players all of them are off.</summary>
public static class DebugSwitches
{
    public const string HideFrameRate = "HideFrameRate";

    /// <summary>Every song plays itself.</summary>
    public const string AutoPlay = "AutoPlay";

    public static bool IsOn(string name) => ConfigService.Instance.Config.IsDevelopment && Game.Preferences.Get(name, "0") != "0";

    public static void Set(string name, bool isOn) => Game.Preferences.Set(name, isOn ? "1" : "0");
}
