using System.Globalization;
using System.Text.RegularExpressions;

namespace Tivane.Engine;

/// <summary>Plays a run: a text file with one command a line. What follows a # is a remark.</summary>
public static partial class RunFile
{
    private const string After = "after";

    private static readonly Command[] commands =
    [
        new(After, "RUN", "stands first in a run that goes on as the player whom another one leaves; that one is played before it", 1, 1, static (_, _) => { }),
        new("view", "NAME [SECONDS]", "waits until a view is open and can be touched", 1, 2,
            (driver, words) => driver.View(words[0], words.Length > 1 ? Seconds(words[1]) : null)),
        new("home", "", "leads a player from the game's start to the home screen, through all that a new one is asked and told", 0, 0,
            (driver, _) => driver.Home()),
        new("open", "NAME [FIELD=VALUE …]", "opens any view from anywhere and waits for it likewise; fields are those of its context, such as Score=1200", 1,
            99,
            (driver, words) => driver.Open(string.Join(' ', words))),
        new("tap", "OBJECT", "taps an object, by its name, the end of its path, its \"text\" or a place: 640,360 counts from the lower left corner", 1, 1,
            (driver, words) => driver.Tap(words[0])),
        new("hold", "OBJECT SECONDS", "presses it for so long", 2, 2, (driver, words) => driver.Hold(words[0], Seconds(words[1]))),
        new("rest", "OBJECT", "puts a second finger there and leaves it", 1, 1, (driver, words) => driver.Rest(words[0])),
        new("lift", "", "takes the second finger away", 0, 0, (driver, _) => driver.Lift()),
        new("drag", "FROM TO [SECONDS]", "moves a finger from one to the other", 2, 3,
            (driver, words) => driver.Drag(words[0], words[1], words.Length > 2 ? Seconds(words[2]) : 0.3)),
        new("press", "KEY", "presses a key, such as Escape", 1, 1, (driver, words) => driver.Press(Key(words[0]))),
        new("type", "\"TEXT\"", "types into the field that is being edited", 1, 1, (driver, words) => driver.Type(words[0].Trim('"'))),
        new("wait", "SECONDS", "lets the game run", 1, 1, (driver, words) => driver.Wait(Seconds(words[0]))),
        new("shot", "FILE", "takes a picture, into artifacts/ unless told otherwise", 1, 1, (driver, words) => driver.Shot(words[0])),
        new("record", "FILE", "writes what is heard from here on into a WAV file; 'record off' ends it, as the end of the run does", 1, 1,
            (driver, words) => driver.Record(words[0] == "off" ? null : words[0])),
        new("expect", "[no] OBJECT [text \"TEXT\"]", "waits until it is so, or fails; 'expect no error' looks into the log", 1, 4, Expect),
        new("server", "SWITCH", "tells the game's own server what to do, such as 'slow 2' or 'error 1001 card/'", 1, 12,
            (driver, words) => driver.Server(string.Join(' ', words))),
        new("dump", "", "writes down all that is on the screen", 0, 0, (_, _) => Console.Write(Driver.Dump())),
    ];

    /// <summary>All commands, a line each.</summary>
    public static string Help => string.Concat(commands.Select(command => $"  {command.Name + " " + command.Form,-32} {command.Meaning}\n"));

    /// <summary>The runs that are to be played with the same profile, one after the other: those before this one, and this one at the end.</summary>
    /// <exception cref="DriverException">There is no such run, or one comes before itself.</exception>
    public static string[] WithThoseBefore(string path)
    {
        var runs = new List<string> { path };
        while (Read(runs[0]).Select(Split).FirstOrDefault(static words => words.Length > 0) is [After, var name])
        {
            var before = Path.Combine(Path.GetDirectoryName(path)!, Path.ChangeExtension(name, ".run"));
            if (runs.Contains(before))
                throw new DriverException($"'{before}' can't come before itself; take the '{After}' out of one of {string.Join(", ", runs)}.");
            runs.Insert(0, before);
        }
        return [.. runs];
    }

    /// <exception cref="DriverException">Names the line that failed.</exception>
    public static void Play(Driver driver, string path)
    {
        var lines = Read(path);
        for (var i = 0; i < lines.Length; i++)
        {
            var words = Split(lines[i]);
            if (words.Length == 0) continue;
            try
            {
                if (Array.Find(words, word => word.Count('"') % 2 > 0) is { } open)
                    throw new DriverException($"{open} has no closing quotation mark.");
                Play(driver, words[0], words[1..]);
            }
            catch (DriverException exception)
            {
                throw new DriverException($"{path}({i + 1}): {lines[i].Trim()}\n  {exception.Message}");
            }
        }
    }

    /// <summary>The words of a line, up to a remark. Quoted texts keep their quotation marks, which tell a text from a name.</summary>
    public static string[] Split(string line) => [.. Words().Matches(line).Select(match => match.Value).TakeWhile(word => word[0] != '#')];

    private static string[] Read(string path)
    {
        if (File.Exists(path)) return File.ReadAllLines(path);
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        var others = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.run").Select(static other => Path.GetFileName(other)) : [];
        throw new DriverException($"There is no run '{path}'{NearestName.HintOr(".", Path.GetFileName(path), others)}");
    }

    private static void Play(Driver driver, string name, string[] words)
    {
        var command = Array.Find(commands, command => command.Name == name)
            ?? throw new DriverException($"There is no command '{name}'. There are: {string.Join(", ", commands.Select(command => command.Name))}.");
        if (words.Length < command.Least || words.Length > command.Most) throw new DriverException($"It is written: {name} {command.Form}");
        command.Play(driver, words);
    }

    private static void Expect(Driver driver, string[] words)
    {
        switch (words)
        {
            case ["no", "error"]: driver.ExpectNoError(); break;
            case ["no", var target]: driver.ExpectNone(target); break;
            case ["no", var target, "text", var text]: driver.ExpectOtherText(target, text.Trim('"')); break;
            case [var target, "text", var text]: driver.ExpectText(target, text.Trim('"')); break;
            case [var target]: driver.Expect(target); break;
            default: throw new DriverException("It is written: expect [no] OBJECT [text \"TEXT\"], or expect no error");
        }
    }

    private static double Seconds(string word) => double.TryParse(word, CultureInfo.InvariantCulture, out var seconds) && seconds >= 0
        && double.IsFinite(seconds)
        ? seconds
        : throw new DriverException($"'{word}' is no number of seconds; write one such as 0.5");

    private static KeyCode Key(string word) => Enum.TryParse<KeyCode>(word, ignoreCase: true, out var key)
        ? key
        : throw new DriverException($"There is no key '{word}'{NearestName.Hint(word, Enum.GetNames<KeyCode>())}");

    [GeneratedRegex("""(?:"[^"]*"|\S)+""")]
    private static partial Regex Words();

    private sealed record Command(string Name, string Form, string Meaning, int Least, int Most, Action<Driver, string[]> Play);
}
