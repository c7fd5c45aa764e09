using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Plays the game as a person would, by touches and keys, for tests and for the text files called runs. Each command runs as many frames as it needs.
/// An object is given by its name, by the end of its path ("Frame/Yes"), or by the text that it shows, in quotation marks; "640,360" is a position on
/// the screen. The engine has no views or servers of its own, so the program sets properties such as <see cref="ViewOpener"/>.
/// </summary>
public sealed class Driver : IDisposable
{
    /// <summary>Id of the finger for all commands except <see cref="Rest"/> and <see cref="Lift"/>.</summary>
    private const int Finger = 0;

    /// <summary>
    /// Seconds to wait for a view to open. Long, since a view may first need a login and a download; if an error is logged meanwhile, the wait ends
    /// at once.
    /// </summary>
    private const double OpeningTimeout = 30;

    /// <summary>
    /// Seconds. If an object can't be touched for this long although the game is not busy, the command fails without waiting any longer.
    /// </summary>
    private const double BlockedTimeout = 1;

    private readonly Action runFrame;
    private readonly List<LogEntry> warnings = [], failures = [];
    private (SoundRecording Sound, string Path)? recording;

    /// <param name="runFrame">Runs the game for one frame.</param>
    public Driver(Action runFrame)
    {
        this.runFrame = runFrame;
        Game.Log.Received += Listen;
    }

    /// <summary>
    /// Opens a view by its name, which may be followed by fields, and returns the name; returns null while the game can't open views yet. For a wrong
    /// text, throws a <see cref="FormatException"/> whose message says what is possible.
    /// </summary>
    public Func<string, string?>? ViewOpener { get; set; }

    /// <summary>Plays from the start of the game to its home screen, including everything that a new player has to do.</summary>
    public Action<Driver>? PlayToHome { get; set; }

    /// <summary>Whether the game is blocking touches for a while. Then a control that can't be touched may become available soon.</summary>
    public Func<bool>? IsBusy { get; set; }

    /// <summary>Seconds that a command waits before it fails, for example until its object is visible and can be touched.</summary>
    public double Timeout { get; set; } = 10;

    /// <summary>Sends a command such as "slow 2" to the server that the game uses; null if that server can't be controlled.</summary>
    public Action<string>? SetServer { get; set; }

    /// <summary>Folder for screenshots and sound recordings that are given without a full path.</summary>
    public string OutputFolder { get; set; } = "artifacts";

    /// <summary>
    /// Runs the game until a condition is true. If that takes too long, fails with the message that <paramref name="failure"/> returns.
    /// </summary>
    public void Until(Func<bool> condition, Func<string> failure, double? timeout = null)
    {
        var end = Game.Time.RealNow + (timeout ?? Timeout);
        while (!condition())
        {
            if (Game.Time.RealNow >= end) throw new DriverException(failures.Count > 0 ? $"{failure()}\n  The log has: {failures[0].Text}" : failure());
            runFrame();
        }
    }

    /// <summary>Waits until a view is open and, if it has any controls, one of them can be touched.</summary>
    public void View(string name, double? timeout = null) => Until(() => IsReady(name), () => WhyNotReady(name), timeout);

    /// <summary>Opens a view by its name. Fields of its context may follow the name: "ResultView Score=1200".</summary>
    public void Open(string view)
    {
        if (ViewOpener is not { } opener) throw new DriverException("This game opens no views by their names: set the driver's ViewOpener.");
        var (warned, failed) = (warnings.Count, failures.Count);
        string? name = null;
        try
        {
            Until(() => HasFailed() || (name = opener(view)) is not null, static () => "The game takes no touches, so no other view can be opened.",
                OpeningTimeout);
        }
        catch (FormatException exception)
        {
            throw new DriverException(exception.Message);
        }
        Until(() => HasFailed() || IsReady(name!), () => WhyNotReady(name!), OpeningTimeout);
        if (!HasFailed()) return;
        // Gives the code that opened the view some time to log more about the cause of the first error.
        Wait(0.1);
        throw new DriverException($"'{view}' does not open:\n  {string.Join("\n  ", warnings.Skip(warned).Concat(failures.Skip(failed)).Select(static entry => entry.Text))}");

        bool HasFailed() => failures.Count > failed;
    }

    /// <summary>Plays from the start of the game to its home screen.</summary>
    public void Home() => (PlayToHome ?? throw new DriverException("This game has no home screen for a run to reach: set the driver's PlayToHome."))(this);

    public void Tap(string target) => Hold(target, 0);

    /// <summary>Presses an object and releases it after some seconds.</summary>
    public void Hold(string target, double seconds)
    {
        var place = ReadyPlaceOf(target, isUsed: true);
        Game.Input.Touch(Finger, TouchPhase.Down, place);
        runFrame();
        if (seconds > 0) Wait(seconds);
        Game.Input.Touch(Finger, TouchPhase.Up, place);
        runFrame();
    }

    /// <summary>Presses an object with an additional finger and keeps that finger down during the following commands.</summary>
    public void Rest(string target, int finger = 1)
    {
        Game.Input.Touch(finger, TouchPhase.Down, ReadyPlaceOf(target));
        runFrame();
    }

    /// <summary>Lifts the finger that <see cref="Rest"/> has put down.</summary>
    public void Lift(int finger = 1)
    {
        if (Game.Input.Touches.FirstOrDefault(touch => touch.Id == finger) is not { } resting)
            throw new DriverException("No finger rests anywhere; put one down with 'rest'.");
        Game.Input.Touch(finger, TouchPhase.Up, resting.Position);
        runFrame();
    }

    /// <summary>Moves a finger from one object or position to another, and lifts it there.</summary>
    public void Drag(string from, string to, double seconds = 0.3)
    {
        var start = ReadyPlaceOf(from);
        var end = ScreenFinder.PlaceOf(to);
        Game.Input.Touch(Finger, TouchPhase.Down, start);
        runFrame();
        var begin = Game.Time.RealNow;
        for (double share = 0; share < 1;)
        {
            share = seconds > 0 ? Math.Min(1, (Game.Time.RealNow - begin) / seconds) : 1;
            Game.Input.Touch(Finger, TouchPhase.Move, Vector2.Lerp(start, end, (float)share));
            runFrame();
        }
        Game.Input.Touch(Finger, TouchPhase.Up, end);
        runFrame();
    }

    public void Press(KeyCode key)
    {
        Game.Input.KeyDown(new(key));
        runFrame();
        Game.Input.KeyUp(key);
        runFrame();
    }

    public void Type(string text)
    {
        Game.Input.Text(text);
        runFrame();
    }

    public void Wait(double seconds)
    {
        var end = Game.Time.RealNow + seconds;
        // The tolerance evens out rounding errors: 60 frames of 1/60 second may add up to slightly less than a second.
        do runFrame();
        while (Game.Time.RealNow < end - 1e-6);
    }

    public void Server(string line) => (SetServer ?? throw new DriverException("There is no server whose switches could be set."))(line);

    /// <summary>Saves a screenshot of the game and returns the path of the file.</summary>
    public string Shot(string file)
    {
        var path = PathOf(file, "picture", ".png");
        runFrame();
        var (width, height, pixels) = Game.Display.Screenshot();
        Write("picture", path, () => Png.Write(path, width, height, pixels));
        return path;
    }

    /// <summary>
    /// Starts recording the game's sound to a file; with null, only ends the current recording. The file is written when the recording ends, at the
    /// latest in <see cref="Dispose"/>.
    /// </summary>
    public void Record(string? file)
    {
        if (recording is { } last)
        {
            Game.Sound.StopRecording();
            recording = null;
            Write("recording", last.Path, () => last.Sound.Save(last.Path));
        }
        if (file is not null) recording = (Game.Sound.Record(), PathOf(file, "recording", ".wav"));
    }

    /// <summary>Waits until an object is visible.</summary>
    public void Expect(string target) => Until(() => ScreenFinder.Find(target).Count > 0, () => ScreenFinder.Missing(target));

    public void ExpectNone(string target) =>
        Until(() => ScreenFinder.Find(target).Count == 0, () => $"{ScreenFinder.Find(target)[0].PathInScene} is still there.");

    public void ExpectText(string target, string text) => Until(
        () => ScreenFinder.Find(target).Exists(found => ScreenFinder.TextOf(found) == text),
        () => ScreenFinder.Find(target) is [var found, ..] ? $"{found.PathInScene} shows {Quoted(ScreenFinder.TextOf(found))}, not \"{text}\"."
            : ScreenFinder.Missing(target));

    /// <summary>Waits until an object is visible and shows a text other than the given one.</summary>
    public void ExpectOtherText(string target, string text) => Until(
        () => ScreenFinder.Find(target) is { Count: > 0 } found && found.TrueForAll(each => ScreenFinder.TextOf(each) != text),
        () => ScreenFinder.Find(target) is [var found, ..] ? $"{found.PathInScene} still shows \"{text}\"." : ScreenFinder.Missing(target));

    /// <summary>Fails if an error, a failed assertion or an exception has been logged.</summary>
    public void ExpectNoError()
    {
        if (failures.Count > 0) throw new DriverException($"{failures.Count} failure(s) in the log; the first is {failures[0].Kind}: {failures[0].Text}");
    }

    /// <summary>A sentence that lists the open scenes, for error messages.</summary>
    public static string OpenScenes => ScreenFinder.OpenScenes;

    /// <summary>Returns a text with all open scenes, their active objects, texts and states of controls.</summary>
    public static string Dump() => ScreenFinder.Dump();

    public void Dispose()
    {
        Record(null);
        Game.Log.Received -= Listen;
    }

    private static void Write(string what, string path, Action write)
    {
        try
        {
            write();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new DriverException($"The {what} can't be written to '{path}': {exception.Message}");
        }
    }

    private string PathOf(string file, string what, string ending)
    {
        var path = Path.GetFullPath(Path.Combine(OutputFolder, file));
        if (Path.EndsInDirectorySeparator(path) || Directory.Exists(path))
            throw new DriverException($"'{file}' is a folder. Name a {what} in it, such as {Path.Combine(file, "look" + ending)}");
        return path.EndsWith(ending, StringComparison.OrdinalIgnoreCase) ? path : path + ending;
    }

    private static bool IsReady(string view) => Game.Scenes.Find(view) is { } scene && IsSeen(scene) && TakesTouches(scene);

    private static bool IsSeen(Scene scene) => scene.IsShown && scene.Roots.Any(static root => root.IsActive);

    private static string WhyNotReady(string view) => Game.Scenes.Find(view) is not { } scene
        ? $"The view '{view}' is not open{NearestName.HintOr(".", view, Game.Scenes.Open.Select(scene => scene.Name))} {ScreenFinder.OpenScenes}"
        : !IsSeen(scene) ? $"The view '{view}' is open, but hides itself until something else shows it."
        : $"The view '{view}' is open, but nothing in it can be touched: {WhatLiesOver(Game.Screen.Size / 2)}.";

    private static string Quoted(string? text) => text is null ? "no text" : $"\"{text}\"";

    private static bool TakesTouches(Scene scene)
    {
        var hasControls = false;
        foreach (var root in scene.Roots)
        {
            foreach (var control in root.GetAllBelow<Selectable>())
            {
                hasControls = true;
                if (CanTouch(control.Object, ScreenFinder.PlaceOf(control.Object))) return true;
            }
        }
        return !hasControls;
    }

    /// <summary>Whether a touch at this position reaches the wanted object, an object below it, or the control that it is part of.</summary>
    private static bool CanTouch(SceneObject wanted, Vector2 place) =>
        Game.Display.TargetAt(place)?.Object is { } touched
        && (touched == wanted || touched.IsBelow(wanted) || wanted.IsBelow(touched)
            || touched.GetAbove<Selectable>() is { } control && control == wanted.GetAbove<Selectable>());

    private static string WhatLiesOver(Vector2 place) =>
        Game.Display.TargetAt(place) is { } graphic ? $"{graphic.Object.PathInScene} of {graphic.Object.Scene} lies over it" : "no touch target lies there";

    /// <param name="target">An object or a position, as written in a command.</param>
    /// <param name="isUsed">Whether a control at this place has to be enabled. A drag, for example, can also begin on a disabled one.</param>
    private Vector2 ReadyPlaceOf(string target, bool isUsed = false)
    {
        if (ScreenFinder.TryReadPlace(target, out var place))
        {
            var size = Game.Screen.Size;
            return place.X >= 0 && place.Y >= 0 && place.X <= size.X && place.Y <= size.Y
                ? place
                : throw new DriverException($"{target} lies outside of the screen, which is {size.X:0} wide and {size.Y:0} high.");
        }
        var (obstacle, since) = ((string?)null, Game.Time.RealNow);
        Until(IsReady, () => obstacle ?? ScreenFinder.Missing(target));
        return place;

        bool IsReady()
        {
            var found = ScreenFinder.Find(target);
            if (found.Find(item => WhyNotTouched(item, isUsed) is null) is { } ready)
            {
                place = ScreenFinder.PlaceOf(ready);
                return true;
            }
            // Fails before the timeout only if the obstacle stays the same for a while and the game isn't busy.
            var now = found is [var first, ..] ? WhyNotTouched(first, isUsed) : null;
            if (now is null || now != obstacle || IsBusy?.Invoke() == true) (obstacle, since) = (now, Game.Time.RealNow);
            else if (Game.Time.RealNow - since >= BlockedTimeout) throw new DriverException(now);
            return false;
        }
    }

    /// <summary>Returns why a touch on the object would not have its usual effect; null if it would.</summary>
    private static string? WhyNotTouched(SceneObject wanted, bool isUsed)
    {
        var place = ScreenFinder.PlaceOf(wanted);
        if (!CanTouch(wanted, place)) return $"{wanted.PathInScene} can't be touched: {WhatLiesOver(place)}.";
        if (!isUsed) return null;
        for (var at = Game.Display.TargetAt(place)?.Object; at is not null; at = at.Parent)
            if (at.Get<Selectable>() is { IsActive: true } control)
                return control.IsInteractable ? null
                    : $"{wanted.PathInScene} can't be used: {control.GetType().Name} {control.Object.PathInScene} is switched off. To put a finger on it nevertheless, use 'rest' and 'lift'.";
        return null;
    }

    private void Listen(LogEntry entry)
    {
        if (entry.Kind is LogKind.Error or LogKind.Assert or LogKind.Exception) failures.Add(entry);
        else if (entry.Kind == LogKind.Warning) warnings.Add(entry);
    }
}
