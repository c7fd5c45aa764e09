namespace Tivane;

/// <summary>The type of a command's parameter. All parameters are written as text; the content builder checks scripts by these types.</summary>
public enum ScenarioParameterKind
{
    Text,
    Number,

    /// <summary>An integer percentage; 100 is the original size.</summary>
    Percent,

    /// <summary>An integer.</summary>
    Milliseconds,

    /// <summary>"True" or "False".</summary>
    Switch,

    /// <summary>The name or number of an <see cref="EaseType"/>.</summary>
    Curve,

    /// <summary>The name that the script gives to a character, picture or sound on the stage. Later commands refer to it by this name.</summary>
    Key,

    /// <summary>Id of an idol's body picture, which shows one dress in one pose.</summary>
    Body,

    /// <summary>Id of a facial expression; 0 keeps the current one.</summary>
    Face,

    /// <summary>Path of a picture that is drawn over a face, such as tears. Relative to the folder of the standing characters.</summary>
    Overlay,

    /// <summary>Cue name of a spoken line.</summary>
    Voice,

    /// <summary>Path of a piece of music, such as "Bgm/651000011".</summary>
    Music,

    /// <summary>Cue name of a sound effect.</summary>
    Noise,

    /// <summary>Id of a background picture; 0 keeps the current one.</summary>
    Background,

    /// <summary>Id of a still, which is a picture that fills the stage; 0 keeps the current one.</summary>
    Still,

    /// <summary>Asset path of a picture.</summary>
    Picture,

    /// <summary>Name of an animator state.</summary>
    State,

    /// <summary>Name of a label in the script. A Selection command jumps to the label with that name.</summary>
    Place,

    /// <summary>How a page is turned: a <see cref="ScenarioMessageWindow.PageControl"/>.</summary>
    Page,

    /// <summary>What covers the stage during a fade: a <see cref="ScenarioFadeManager.Type"/>.</summary>
    Cover,

    /// <summary>A <see cref="ScenarioEffectManager.EffectType"/>: a filter over the whole stage, or particles such as rain.</summary>
    Effect,
}

/// <param name="Name">Describes the parameter in error messages. Scripts give parameters by position, not by name.</param>
/// <param name="Kind">Which values the parameter accepts.</param>
/// <param name="Default">Value of a parameter that the script leaves out. If null, the parameter is required.</param>
public sealed record ScenarioParameter(string Name, ScenarioParameterKind Kind, string? Default = null)
{
    public bool IsRequired => Default is null;
}
