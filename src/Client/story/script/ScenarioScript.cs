/*
 * Maps a command's name to the kinds and defaults of its parameters, which lets other code
 * understand a script without running it. ScenarioHelper.GetUseScenarioAssetNames looks a command
 * up here, pairs its values with the entries by position and uses Kind to decide whether a value
 * names a voice, sound, music or picture to load; a command that is not in the table is passed
 * over. Execution reads parameters separately: ScenarioTalk.Read and ScenarioBackgroundManager use
 * their own indices and defaults. A change of order or default here must be made there too, or
 * loading and playing disagree.
 */
using static Tivane.ScenarioParameterKind;

namespace Tivane;

/// <summary>
/// The script language of stories: all commands by name, each with its parameters in order. The content builder checks scripts against this table;
/// the managers of <see cref="ScenarioPlayer"/> carry the commands out.
/// </summary>
public static class ScenarioScript
{
    /// <summary>
    /// Position is the contract: a parameter inserted in the middle shifts the later ones, so new
    /// ones belong at the end with a default. A default of "" marks an optional value without a
    /// fixed fallback: Background with the values 12 and 150 takes its height from the width,
    /// giving a scale of 1.5 both ways, and leaves pivot and anchor alone. A name entered twice
    /// raises no error; the later entry replaces the earlier. View works here because it is
    /// computed on access; a static field declared below would still be null while this initializer
    /// runs.
    /// </summary>
    public static IReadOnlyDictionary<string, ScenarioParameter[]> Commands { get; } = new Dictionary<string, ScenarioParameter[]>
    {
        ["Talk"] =
        [
            new("speaker", Key, ""), new("name", Text, ""), new("message", Text, ""), new("face", Face, "0"), new("voice", Voice, ""),
            new("emotion", Number, "0"), new("motion", State, "ZoomIn"), new("page", Page, "InputWait"), new("plate", Text, ""),
            new("overlay", Overlay, ""), new("moves mouth", Switch, "True"),
        ],
        ["DisplayWindow"] = [new("is shown", Switch, "True")],
        ["ChageWindow"] = [],
        ["AnimationWindow"] = [new("motion", State)],

        ["Click"] = [],
        ["Wait"] = [new("time", Milliseconds, "0"), new("ends by a tap", Switch, "True")],
        ["Selection"] = [new("label", Place)],
        ["Label"] = [new("label", Place)],
        ["End"] = [],

        ["Chapter"] = [],
        ["Fade"] = [new("covers", Switch), new("cover", Cover, "SceneChange"), new("time", Milliseconds, "500")],

        ["ShowCharacter"] =
        [
            new("key", Key), new("body", Body), new("face", Face), new("time", Milliseconds, "0"), new("x", Number, "0"), new("y", Number, "0"),
            new("overlay", Overlay, ""),
        ],
        ["HideCharacter"] = [new("key", Key, ""), new("time", Milliseconds, "0")],
        ["MoveCharacter"] = [new("key", Key), new("x", Number, ""), new("y", Number, ""), new("time", Milliseconds, "0"), new("ease", Curve, "linear")],
        ["ZoomCharacter"] =
        [
            new("key", Key), new("width", Percent), new("height", Percent, ""), new("time", Milliseconds, "0"), new("ease", Curve, "linear"),
            new("keeps its height", Switch, "False"),
        ],
        ["AnimationCharacter"] = [new("key", Key), new("motion", State, "Shake")],

        ["Background"] = [new("picture", Background), .. View],
        ["AnimationBackground"] = [new("motion", State)],
        ["ShowStill"] = [new("picture", Still), .. View],
        ["HideStill"] = [],

        ["ShowImage"] =
        [
            new("key", Key), new("picture", Picture), new("time", Milliseconds, "0"), new("x", Number, "0"), new("y", Number, "0"),
            new("in front", Switch, "True"),
        ],
        ["HideImage"] = [new("key", Key, ""), new("time", Milliseconds, "0")],
        ["MoveImage"] = [new("key", Key), new("x", Number, ""), new("y", Number, ""), new("time", Milliseconds, "0"), new("ease", Curve, "linear")],
        ["ZoomImage"] = [new("key", Key), new("width", Percent), new("height", Percent, ""), new("time", Milliseconds, "0"), new("ease", Curve, "linear")],
        ["AnimationImage"] = [new("key", Key), new("motion", State, "Shake")],

        ["Effect"] =
        [
            new("name", Text), new("is on", Switch, "True"), new("in front", Switch, "True"), new("parameter", Text, ""), new("kind", Effect, "Particle"),
            new("x", Number, "0"), new("y", Number, "0"),
        ],

        ["PlayBgm"] = [new("music", Music), new("unused", Text, ""), new("repeats", Switch, "False")],
        ["StopBgm"] = [],
        ["PlaySe"] = [new("key", Key), new("sound", Noise), new("repeats", Switch, "False")],
        ["StopSe"] = [new("key", Key, "")],
        ["PlayVoice"] = [new("voice", Voice), .. Enumerable.Range(1, 9).Select(static number => new ScenarioParameter($"speaker {number}", Key, ""))],
    };

    /// <summary>The parameters that the commands Background and ShowStill have in common.</summary>
    private static ScenarioParameter[] View =>
    [
        new("width", Percent, ""), new("height", Percent, ""), new("time", Milliseconds, "0"), new("ease", Curve, "linear"), new("pivot x", Percent, ""),
        new("pivot y", Percent, ""), new("anchor y", Percent, ""),
    ];
}
