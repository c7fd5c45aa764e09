namespace Tivane;

/// <summary>What a parameter of a story's command stands for. All are written as text; whoever writes scripts checks them by this.</summary>
public enum ScenarioParameterKind
{
    Text,
    Number,

    /// <summary>A number; 100 is as it was made.</summary>
    Percent,

    /// <summary>A number.</summary>
    Milliseconds,

    /// <summary>True or False.</summary>
    Switch,

    /// <summary>An <see cref="EaseType"/>.</summary>
    Curve,

    /// <summary>What the script calls somebody or something on the stage.</summary>
    Key,

    /// <summary>The id of a dress in a pose.</summary>
    Body,

    /// <summary>The id of a mood; 0 for none.</summary>
    Face,

    /// <summary>What is drawn over a face, such as tears: a path below those of the standing characters.</summary>
    Overlay,

    /// <summary>The cue of a spoken line.</summary>
    Voice,

    /// <summary>The cue path of music.</summary>
    Music,

    /// <summary>The cue of a noise.</summary>
    Noise,

    /// <summary>The id of a background; 0 keeps the present one.</summary>
    Background,

    /// <summary>The id of a still; 0 keeps the present one.</summary>
    Still,

    /// <summary>The path of a picture.</summary>
    Picture,

    /// <summary>A state of an animator.</summary>
    State,

    /// <summary>The name of a place in the script.</summary>
    Place,

    /// <summary>A <see cref="ScenarioMessageWindow.PageControl"/>.</summary>
    Page,

    /// <summary>A <see cref="ScenarioFadeManager.Type"/>.</summary>
    Cover,

    /// <summary>PostEffect for a look over everything, Particle for what flies about.</summary>
    Effect,
}

/// <param name="Name">For people; scripts go by the position.</param>
/// <param name="Kind">What it stands for.</param>
/// <param name="Default">What leaves it out: a command may end early, and writes this in between. A parameter without one must be given.</param>
public sealed record ScenarioParameter(string Name, ScenarioParameterKind Kind, string? Default = null)
{
    public bool IsRequired => Default is null;
}
