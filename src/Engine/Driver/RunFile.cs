/*
 * Plays a run by splitting each line into words and calling the driver method that belongs to the
 * first word. The table of commands drives this: the private Play looks the name up and checks the
 * number of words before it calls the row's delegate, and Help is built from the same rows. The
 * public Play does not follow 'after' itself, so a caller first gets the playing order from
 * WithPrecedingRuns and then plays each path in turn. A DriverException from a command ends the
 * run, with the file and line added to its message.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tivane.Engine;

/// <summary>Plays a run: a text file with one driver command on each line. A # begins a comment.</summary>
public static partial class RunFile
{
    private const string After = "after";

    /// <summary>
    /// Help lists the rows in this order. The delegates read their required words without a check,
    /// so MinWords must cover them; optional words are tested by length, as in 'view'. Words arrive
    /// with their quotation marks, and those that name objects must keep them, because ScreenFinder
    /// tells texts from names by them.
    /// </summary>
    private static readonly Command[] commands =
    [
        // Does nothing while a run is played: the caller has already played the runs that WithPrecedingRuns lists before it.
        new(After, "RUN", "must be the first command: plays another run before this one, with the same player", 1, 1, static (_, _) => { }),
        new("view", "NAME [SECONDS]", "waits until a view is open and can be touched", 1, 2,
            (driver, words) => driver.View(words[0], words.Length > 1 ? Seconds(words[1]) : null)),
        new("home", "", "plays from the start of the game to the home screen, including all first steps of a new player", 0, 0,
            (driver, _) => driver.Home()),
        new("open", "NAME [FIELD=VALUE …]", "opens a view and waits until it can be touched; fields are those of its context, such as Score=1200", 1,
            99,
            (driver, words) => driver.Open(string.Join(' ', words))),
        new("tap", "OBJECT", "taps an object (its name, the end of its path, or its \"text\") or a position: 640,360 counts from the lower left corner", 1, 1,
            (driver, words) => driver.Tap(words[0])),
        new("hold", "OBJECT SECONDS", "presses an object for some seconds", 2, 2, (driver, words) => driver.Hold(words[0], Seconds(words[1]))),
        new("rest", "OBJECT", "puts a second finger on an object and leaves it there", 1, 1, (driver, words) => driver.Rest(words[0])),
        new("lift", "", "lifts the second finger", 0, 0, (driver, _) => driver.Lift()),
        new("drag", "FROM TO [SECONDS]", "moves a finger from one object or position to another", 2, 3,
            (driver, words) => driver.Drag(words[0], words[1], words.Length > 2 ? Seconds(words[2]) : 0.3)),
        new("press", "KEY", "presses a key, such as Escape", 1, 1, (driver, words) => driver.Press(Key(words[0]))),
        new("type", "\"TEXT\"", "types into the field that is being edited", 1, 1, (driver, words) => driver.Type(words[0].Trim('"'))),
        new("wait", "SECONDS", "lets the game run for some seconds", 1, 1, (driver, words) => driver.Wait(Seconds(words[0]))),
        new("shot", "FILE", "saves a picture of the screen, by default in artifacts/", 1, 1, (driver, words) => driver.Shot(words[0])),
        new("record", "FILE", "records the sound to a WAV file, until 'record off' or the end of the run", 1, 1,
            (driver, words) => driver.Record(words[0] == "off" ? null : words[0])),
        new("expect", "[no] OBJECT [text \"TEXT\"]", "waits until the object is visible (or is not), or fails; 'expect no error' checks the log", 1, 4, Expect),
        new("server", "SWITCH", "controls the game's own server, such as 'slow 2' or 'error 1001 card/'", 1, 12,
            (driver, words) => driver.Server(string.Join(' ', words))),
        new("dump", "", "prints all objects on the screen", 0, 0, (_, _) => Console.Write(Driver.Dump())),
    ];

    /// <summary>Describes all commands, one on each line.</summary>
    public static string Help => string.Concat(commands.Select(command => $"  {command.Name + " " + command.Arguments,-32} {command.Meaning}\n"));

    /// <summary>
    /// Returns all runs that must be played one after another with the same profile: first those named by "after" commands, and last the given one.
    /// </summary>
    /// <exception cref="DriverException">Thrown if one of these runs does not exist or would have to come before itself.</exception>
    public static string[] WithPrecedingRuns(string path)
    {
        var runs = new List<string> { path };
        // Looks only at the first line that has words. Each round reads the run at the front of
        // the list: if c.run begins with 'after b' and b.run with 'after a', the list grows from c
        // to b, c and then to a, b, c.
        while (Read(runs[0]).Select(Split).FirstOrDefault(static words => words.Length > 0) is [After, var name])
        {
            // The folder is that of the given run, also for names found further up the chain.
            // 'after login' and 'after login.run' lead to the same file.
            var before = Path.Combine(Path.GetDirectoryName(path)!, Path.ChangeExtension(name, ".run"));
            // Without this check, two runs that name each other would be inserted without end.
            if (runs.Contains(before))
                throw new DriverException($"'{before}' can't come before itself; take the '{After}' out of one of {string.Join(", ", runs)}.");
            runs.Insert(0, before);
        }
        return [.. runs];
    }

    /// <exception cref="DriverException">Thrown if a command fails. The message names its line.</exception>
    public static void Play(Driver driver, string path)
    {
        var lines = Read(path);
        for (var i = 0; i < lines.Length; i++)
        {
            var words = Split(lines[i]);
            if (words.Length == 0) continue;
            try
            {
                // An unclosed quotation mark no longer holds its words together: '"Play now'
                // becomes '"Play' and 'now'. The first has an odd number of marks and is reported
                // here, before the surplus word could lead to a less helpful usage message.
                if (Array.Find(words, word => word.Count('"') % 2 > 0) is { } open)
                    throw new DriverException($"{open} has no closing quotation mark.");
                Play(driver, words[0], words[1..]);
            }
            catch (DriverException exception)
            {
                // Lines count from 1 in the message, but i from 0. Exceptions of other types pass
                // through without a position.
                throw new DriverException($"{path}({i + 1}): {lines[i].Trim()}\n  {exception.Message}");
            }
        }
    }

    /// <summary>Splits a line into words, without the comment. Quoted texts keep their quotation marks, which distinguish them from names.</summary>
    public static string[] Split(string line) => [.. Words().Matches(line).Select(match => match.Value).TakeWhile(word => word[0] != '#')];

    private static string[] Read(string path)
    {
        if (File.Exists(path)) return File.ReadAllLines(path);
        // A bare name such as 'a.run' has an empty directory name, so the path is made full first.
        // If the folder is missing too, GetFiles would throw; the check leaves the list of similar
        // names empty instead.
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        var others = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.run").Select(static other => Path.GetFileName(other)) : [];
        throw new DriverException($"There is no run '{path}'{NearestName.HintOr(".", Path.GetFileName(path), others)}");
    }

    private static void Play(Driver driver, string name, string[] words)
    {
        var command = Array.Find(commands, command => command.Name == name)
            ?? throw new DriverException($"There is no command '{name}'. There are: {string.Join(", ", commands.Select(command => command.Name))}.");
        // Keeps the delegates from reading past the end: 'hold Yes' has one word where two are
        // needed, and fails with the usage text.
        if (words.Length < command.MinWords || words.Length > command.MaxWords) throw new DriverException($"Usage: {name} {command.Arguments}");
        command.Play(driver, words);
    }

    private static void Expect(Driver driver, string[] words)
    {
        switch (words)
        {
            // Must stay before the next case, which would look for an object called error. With
            // quotation marks, 'expect no "error"' does go there and waits until that text is
            // gone.
            case ["no", "error"]: driver.ExpectNoError(); break;
            case ["no", var target]: driver.ExpectNone(target); break;
            // Only the expected text loses its marks, since it is compared with the bare text of
            // the object.
            case ["no", var target, "text", var text]: driver.ExpectOtherText(target, text.Trim('"')); break;
            case [var target, "text", var text]: driver.ExpectText(target, text.Trim('"')); break;
            case [var target]: driver.Expect(target); break;
            default: throw new DriverException("Usage: expect [no] OBJECT [text \"TEXT\"], or expect no error");
        }
    }

    /// <summary>
    /// Zero is allowed. NaN fails the comparison with 0, and infinity is ruled out because
    /// Driver.Wait would never end with it.
    /// </summary>
    private static double Seconds(string word) => double.TryParse(word, CultureInfo.InvariantCulture, out var seconds) && seconds >= 0
        && double.IsFinite(seconds)
        ? seconds
        : throw new DriverException($"'{word}' is no number of seconds; write one such as 0.5");

    private static KeyCode Key(string word) => Enum.TryParse<KeyCode>(word, ignoreCase: true, out var key)
        ? key
        : throw new DriverException($"There is no key '{word}'{NearestName.Hint(word, Enum.GetNames<KeyCode>())}");

    /// <summary>
    /// Spaces separate words only outside of quotation marks: 'expect Title text "Well done"' gives
    /// four words. A # within a word, as in 'a#b' or '"#1"', begins no comment, since Split tests
    /// only the first character of each word.
    /// </summary>
    [GeneratedRegex("""(?:"[^"]*"|\S)+""")]
    private static partial Regex Words();

    /// <param name="Arguments">Description of the words after the command, for help texts.</param>
    /// <param name="MinWords">Minimum number of words after the command.</param>
    private sealed record Command(string Name, string Arguments, string Meaning, int MinWords, int MaxWords, Action<Driver, string[]> Play);
}
