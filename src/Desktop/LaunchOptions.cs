/*
 * Turns the command line into one immutable record that tells the program how to start, and prints
 * its help from the same table of options. Parse goes through the arguments once, looks up each
 * name in the table and lets the entry's function return a changed copy of the record. Rules that
 * involve several options are checked after the last argument, because options may come in any
 * order. The computed properties combine the parsed values into decisions, such as whether the
 * profile is temporary. CheckPublished is a separate step for published games and relies on the
 * view that Parse may have filled in.
 */
using System.Text;
using Tivane.SampleServer;

namespace Tivane.Desktop;

/// <summary>The options of the program's command line.</summary>
public sealed record LaunchOptions
{
    /// <summary>
    /// The order here is the order in the help. An empty second field marks a switch without a
    /// value; otherwise it is the placeholder that help and error messages show. Some names are
    /// repeated as text elsewhere: Parse treats --view specially, and IsPlayedWith lists the
    /// options with which nobody plays in a window. Renaming an option, or adding one of that kind,
    /// means changing those places too.
    /// </summary>
    private static readonly Option[] All =
    [
        new("--view", "NAME",
            "opens a view by its name, with a new player unless --profile is given; fields of its context can follow: --view LiveResultView Score=1200",
            (options, value) => options with { View = value }),
        new("--player", "NAME",
            "plays as a prepared player from content/Server/Players, in a new profile unless --profile is given; \"regular Visits.Days=11\" sets a field",
            (options, value) => options with { Player = value }),
        new("--run", "FILE", "plays a run, a text file with one command per line, in a new profile unless --profile is given",
            (options, value) => options with { Run = value }),
        new("--shot", "FILE", "saves one screenshot of the view, or else of the title screen, without a window, and ends; with --run, at its end",
            (options, value) => options with { Shot = value, IsHeadless = true, IsFast = true }),
        new("--profile", "DIR", "the folder for this player's files (default: your data folder)", (options, value) => options with { ProfileFolder = value }),
        new("--headless", "", "draws without a window", (options, _) => options with { IsHeadless = true }),
        new("--fast", "", "runs as fast as the machine can, with the same result at every start", (options, _) => options with { IsFast = true }),
        new("--platform", "NAME", "the platform that the client simulates: Android (default), Ios or WebGl", WithPlatform),
        new("--size", "WxH", "the window's size in pixels (default: 1280x720)", WithSize),
        new("--safe-area", "L,B,R,T", "simulates a screen that is covered by so many pixels at its left, bottom, right and top", WithSafeArea),
        new("--camera", "FILE", "an image file that a simulated camera shows", (options, value) => options with { CameraPicture = value }),
        new("--pictures", "FOLDER", "the folder with the player's own pictures (default: your picture folder)",
            (options, value) => options with { PictureFolder = value }),
        new("--fullscreen", "", "fills the screen; Alt+Enter or F11 switches", (options, _) => options with { IsFullScreen = true }),
        new("--environment", "URL", "plays on another server; this is the address of its list of environments",
            (options, value) => options with { Environment = value }),
        new("--server", "", $"runs the sample server alone, on port {LocalServer.UsualPort}",
            (options, _) => options with { IsServer = true }),
        new("--port", "NUMBER", "the port of the sample server", WithPort),
        new("--admin", "", "lets every program on this machine set the server's switches, by a POST of lines as below to /admin, and play as any player",
            (options, _) => options with { AllowsAdmin = true }),
        new("--developer", "",
            "shows what players don't see: details of errors, the frame rate, the log, the choice of a server, debug switches; --view does so too",
            (options, _) => options with { IsDeveloper = true }),
        new("--classes", "NAME", "lists the components whose names contain this text, and the fields that scenes can set",
            (options, value) => options with { Classes = value }),
        new("--timing", "", "prints how long each stage of the start took", (options, _) => options with { TellsTiming = true }),
        new("--help", "", "shows this list", (options, _) => options with { WantsHelp = true }),
    ];

    /// <summary>
    /// The view's name and, after spaces, the fields of its context, such as "LiveResultView
    /// Score=1200". Parse also sets it for a screenshot without a view or run, which then makes
    /// IsPackaged false and HasSamples true.
    /// </summary>
    public string? View { get; init; }
    public string? Player { get; init; }
    public string? Run { get; init; }
    public string? Shot { get; init; }
    /// <summary>
    /// Null if not given. Only then can HasTemporaryProfile be true, so a folder that was named
    /// explicitly is used even for runs and screenshots.
    /// </summary>
    public string? ProfileFolder { get; init; }
    /// <summary>
    /// Also set by --shot, but not by --run, which by itself leaves the window on.
    /// </summary>
    public bool IsHeadless { get; init; }
    public bool IsFast { get; init; }
    public PlatformType Platform { get; init; } = PlatformType.Android;
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
    /// <summary>
    /// All zero without --safe-area, so nothing is covered.
    /// </summary>
    public (int Left, int Bottom, int Right, int Top) Margins { get; init; }
    public string? CameraPicture { get; init; }
    public string? PictureFolder { get; init; }
    public bool IsFullScreen { get; init; }
    public string? Environment { get; init; }
    public bool IsServer { get; init; }
    /// <summary>
    /// Zero means that no port was given; WithPort refuses 0, so the two can't be confused.
    /// </summary>
    public int Port { get; init; }
    public bool AllowsAdmin { get; init; }
    public bool IsDeveloper { get; init; }
    public string? Classes { get; init; }
    public bool TellsTiming { get; init; }
    public bool WantsHelp { get; init; }

    /// <summary>
    /// Whether assets are loaded from packages, as in players' games. With --view they are loaded from separate files instead, so that a developer
    /// sees changes without packaging.
    /// </summary>
    public bool IsPackaged => View is null;

    /// <summary>
    /// Whether the game uses the developers' configuration. Runs and screenshots show the players' version, unless --developer is given.
    /// </summary>
    public bool IsDevelopment => IsDeveloper || (View is not null && !EndsByItself);

    /// <summary>Whether to load the sample views and server calls. Only options for developers need them.</summary>
    public bool HasSamples => IsDeveloper || AllowsAdmin || View is not null || Run is not null || Classes is not null;

    /// <summary>Whether the program ends by itself, after a run or a screenshot.</summary>
    public bool EndsByItself => Run is not null || Shot is not null;

    /// <summary>Whether a person plays, in a window.</summary>
    public bool IsPlayed => !IsHeadless && !EndsByItself;

    /// <summary>Whether the game uses a new, temporary profile, so that the player's own files stay unchanged.</summary>
    public bool HasTemporaryProfile => ProfileFolder is null && (EndsByItself || View is not null || Player is not null);

    public static string Help
    {
        get
        {
            var text = new StringBuilder($"Tivane {GameOptions.ProgramVersion}\n\nOptions:\n\n");
            // The width of 19 fits the longest entry, "--safe-area L,B,R,T". A longer one wouldn't
            // be cut off, but would push its explanation out of the column.
            foreach (var option in All) text.Append($"  {option.Name + " " + option.Value,-19} {option.Meaning}\n");
            // Commands and switches come from the classes that own them, so their help needs no
            // change here.
            text.Append("\nA run's commands, with # before a remark:\n\n").Append(RunFile.Help);
            text.Append("\nWhat a run can tell the server; a part of a path narrows it to some requests:\n\n").Append(Switches.Help);
            return text.ToString();
        }
    }

    /// <summary>
    /// Whether a person plays with these arguments, in a window. Unlike <see cref="IsPlayed"/>, this is also known if they can't be parsed: a
    /// mistyped option counts as the one that the error message suggests.
    /// </summary>
    public static bool IsPlayedWith(IEnumerable<string> arguments) =>
        !arguments.Any(argument => argument.StartsWith('-') && NearestName.Find(argument.Split('=')[0], All.Select(option => option.Name))
            is "--run" or "--shot" or "--headless" or "--server" or "--classes" or "--help");

    /// <exception cref="OptionException">An option is unknown or has an invalid value.</exception>
    public static LaunchOptions Parse(IReadOnlyList<string> arguments)
    {
        var options = new LaunchOptions();
        for (var i = 0; i < arguments.Count; i++)
        {
            // Accepts both "--size=1280x960" and "--size 1280x960". Only the first equals sign
            // separates, so a value may contain more of them. Without one, the value stays null,
            // which the next steps distinguish from an empty value.
            var (name, value) = arguments[i].Split('=', 2) is [var before, var after] ? (before, after) : (arguments[i], null);
            // Names must match exactly, including their case. A stray word without dashes ends up
            // here too, because values have already been consumed along with their options.
            var option = Array.Find(All, option => option.Name == name)
                ?? throw new OptionException($"There is no option '{name}'{NearestName.Hint(name, All.Select(option => option.Name))}");
            // Because null and empty differ, "--fast=" is refused as well, not just "--fast=1".
            if (option.Value.Length == 0 && value is not null) throw new OptionException($"{name} takes no value.");
            if (option.Value.Length > 0)
            {
                // Takes the next argument and moves past it, unless it starts with two dashes. In
                // "--shot --fast" the file was forgotten, so the value becomes empty and the next
                // line reports it. A value that really begins with two dashes can still be given
                // after an equals sign.
                value ??= ++i < arguments.Count && !arguments[i].StartsWith("--") ? arguments[i] : "";
                if (value.Length == 0) throw new OptionException($"{name} needs a value: {name} {option.Value}");
            }
            // A view takes all arguments up to the next option as fields. "--view LiveResultView
            // Score=1200 --fast" gives the single value "LiveResultView Score=1200", and the loop
            // goes on at --fast.
            if (option.Name == "--view")
                while (i + 1 < arguments.Count && !arguments[i + 1].StartsWith("--")) value += " " + Quoted(arguments[++i]);
            // Options are applied from left to right, so a repeated one replaces the earlier
            // value. Switches receive an empty text, which they ignore.
            options = option.Apply(options, value ?? "");
        }
        // Has to wait for the end of the loop: "--platform WebGl --view HomeView" is allowed,
        // though the platform alone isn't. The view turns on IsDevelopment, while a run or a
        // screenshot passes through EndsByItself.
        if (options is { Platform: PlatformType.WebGl, IsDevelopment: false, EndsByItself: false, WantsHelp: false })
            throw new OptionException("The browser's client gets the player's account from its web page, and there is none here. Open its views one by one: "
                + "--platform WebGl --view HomeView");
        // A screenshot alone needs something to show, so it gets the title screen. With --run, the
        // view stays null and the picture is taken at the run's end.
        return options is { Shot: not null, View: null, Run: null } ? options with { View = nameof(TitleView) } : options;
    }

    /// <exception cref="OptionException">A published game can't do this, because it has all assets only in packages.</exception>
    public void CheckPublished()
    {
        // Covers --shot without --run too, because Parse has given it a view by now. "--run FILE
        // --shot FILE" has none and passes.
        if (!IsPackaged)
            throw new OptionException("--view, and --shot without --run, don't work in a published game: they need its scenes as separate files. Use them "
                + "in the project's folder.");
    }

    /// <summary>
    /// Puts quotation marks around a field's value with spaces. The shell has removed them, but the view's fields are parsed in the format of run
    /// files.
    /// </summary>
    private static string Quoted(string field) => field.Contains(' ') && field.Split('=', 2) is [var name, var text] ? $"{name}=\"{text.Trim('"')}\"" : field;

    /// <summary>
    /// Needs exactly two whole numbers around a small x, each from 64 to 8192 inclusive. "1280",
    /// "1280x" and "1280x960x2" all lead to the exception.
    /// </summary>
    private static LaunchOptions WithSize(LaunchOptions options, string value) =>
        value.Split('x') is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h) && w is >= 64 and <= 8192
            && h is >= 64 and <= 8192
            ? options with { Width = w, Height = h }
            : throw new OptionException($"'{value}' is no size. Give width and height in pixels, from 64 to 8192, such as --size 1280x960");

    private static LaunchOptions WithSafeArea(LaunchOptions options, string value)
    {
        // A part that is no number, is negative or exceeds 1000 becomes -1. This keeps its place
        // in the array, so that the pattern below can refuse a wrong value and a wrong count in
        // one step.
        var margins = value.Split(',').Select(part => int.TryParse(part, out var pixels) && pixels is >= 0 and <= 1000 ? pixels : -1).ToArray();
        // The order is left, bottom, right, top: "60,30,60,0" covers 60 pixels at each side, 30 at
        // the bottom and none at the top.
        return margins is [>= 0 and var left, >= 0 and var bottom, >= 0 and var right, >= 0 and var top]
            ? options with { Margins = (left, bottom, right, top) }
            : throw new OptionException($"'{value}' is no safe area. Give four margins in pixels, such as --safe-area 60,30,60,0");
    }

    /// <summary>
    /// Parsing as ushort already refuses negative numbers and those above 65535, which leaves only
    /// 0 to exclude.
    /// </summary>
    private static LaunchOptions WithPort(LaunchOptions options, string value) => ushort.TryParse(value, out var port) && port > 0
        ? options with { Port = port }
        : throw new OptionException($"'{value}' is no port. Choose one from 1 to {ushort.MaxValue}.");

    /// <summary>
    /// Ignores case, so "webgl" works. TryParse also accepts any number that fits the enum's type,
    /// even without a member for it; IsDefined refuses those.
    /// </summary>
    private static LaunchOptions WithPlatform(LaunchOptions options, string value) =>
        Enum.TryParse<PlatformType>(value, ignoreCase: true, out var platform) && Enum.IsDefined(platform)
            ? options with { Platform = platform }
            : throw new OptionException($"There is no platform '{value}'. Choose one of: {string.Join(", ", Enum.GetNames<PlatformType>())}");

    /// <summary>
    /// Apply must return a changed copy, as the properties can only be set during initialization;
    /// Parse continues with what it returns. It throws an OptionException for a value that it can't
    /// use.
    /// </summary>
    private sealed record Option(string Name, string Value, string Meaning, Func<LaunchOptions, string, LaunchOptions> Apply);
}
