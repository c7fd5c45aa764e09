using System.Numerics;
using QIR.CORVANTE;

namespace Tivane.Tests;

/// <summary>
/// Touches the game at random with two fingers and presses the back key. Fails on an error, if the input stays locked for too long, if nothing can be
/// touched, or if no touch leads out of a screen. The same seed repeats the same touches.
/// </summary>
internal sealed class Fingers(Engine.Driver driver, int seed)
{
    /// <summary>
    /// Seconds after which the test fails: if the input is still locked, or if the same screens are still open. A song is the longest that players
    /// have to wait.
    /// </summary>
    private const double LongestLock = 30, LongestStay = 300;

    private const int Remembered = 30;

    private readonly Random chance = new(seed);
    private readonly Dictionary<int, Vector2> down = [];
    private readonly Queue<string> last = [];

    /// <summary>Whether the game may show error pop-ups. Then they don't fail the test, because the player can restart the game from them.</summary>
    public bool MeetsErrors { get; init; }

    private static string Views => string.Join(", ", Game.Scenes.Open);

    /// <summary>Whether the game ignores touches. It also does so while it restarts, when there is no input service.</summary>
    private static bool IsLocked => !InputService.IsValid || InputService.Instance.IsLocked;

    private static IEnumerable<Selectable> Controls =>
        Game.Scenes.Open.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllBelow<Selectable>());

    /// <summary>Makes at least this many random gestures, and then more of them until one leads to another screen.</summary>
    public void Play(int gestures)
    {
        var (views, since) = (Views, Game.Time.RealNow);
        for (var hasLeft = false; gestures > 0 || !hasLeft; gestures--)
        {
            DoAnything();
            hasLeft = views != Views;
            if (hasLeft) (views, since) = (Views, Game.Time.RealNow);
            Check(Game.Time.RealNow - since < LongestStay, IsLocked ? $"The input stays locked over {views}" : $"Nothing leads away from {views}");
        }
        Rest();
    }

    /// <summary>Lifts all fingers, and waits until something in the game can be touched.</summary>
    private void Rest()
    {
        foreach (var finger in down.Keys.ToList()) Lift(finger);
        var end = Game.Time.RealNow + LongestLock;
        while (IsLocked || !Controls.Any(IsReachable))
        {
            Check(Game.Time.RealNow < end, IsLocked ? "The input stays locked" : "Nothing can be touched");
            // A control that can be touched although the input is locked belongs to a dialog, such as the store's. The back key closes that dialog.
            if (IsLocked && !ErrorService.Instance.IsShow && Controls.Any(IsReachable)) driver.Press(KeyCode.Escape);
            Run(0.1);
        }
    }

    private static Vector2 PlaceOf(Selectable control) => Game.Display.ToScreen(control.Transform, control.Transform.Rect.Center);

    private static bool IsReachable(Selectable control) =>
        control.IsInteractable && Game.Display.TargetAt(PlaceOf(control))?.Object.GetAbove<Selectable>() == control;

    private void DoAnything()
    {
        var finger = chance.Next(8) == 0 ? 1 : 0;
        if (down.ContainsKey(finger)) Lift(finger);
        switch (chance.Next(12))
        {
            case 0:
                Note("the back key");
                driver.Press(KeyCode.Escape);
                break;
            case 1:
                Press(finger);
                Move(finger, AnyPlace());
                Lift(finger);
                break;
            case 2:
                Press(finger);
                Run(chance.NextSingle() * 1.5);
                Lift(finger);
                break;
            case 3:
                // The finger stays down until the next gesture with the same finger.
                Press(finger);
                break;
            default:
                Press(finger);
                Lift(finger);
                break;
        }
        // Waits up to 1.5 seconds, but mostly so briefly that the next gesture comes before this one has had an effect.
        Run(chance.Next(4) switch { 0 => 0, 1 => 0.1, 2 => 0.5, _ => 1.5 } * chance.NextSingle());
    }

    private void Press(int finger)
    {
        var place = AnyPlace();
        down[finger] = place;
        Note($"finger {finger} at {place.X:0},{place.Y:0}: {Game.Display.TargetAt(place)?.Object.PathInScene ?? "nothing"}");
        Game.Input.Touch(finger, TouchPhase.Down, place);
        Run(0);
    }

    private void Move(int finger, Vector2 place)
    {
        Note($"finger {finger} to {place.X:0},{place.Y:0}");
        for (var i = 1; i <= 6; i++)
        {
            Game.Input.Touch(finger, TouchPhase.Move, Vector2.Lerp(down[finger], place, i / 6f));
            Run(0);
        }
        down[finger] = place;
    }

    private void Lift(int finger)
    {
        Game.Input.Touch(finger, TouchPhase.Up, down[finger]);
        down.Remove(finger);
        Run(0);
    }

    /// <summary>
    /// Returns the centre of a random control that can be touched. In one of six cases, or if there is no such control, returns any point on the
    /// screen.
    /// </summary>
    private Vector2 AnyPlace()
    {
        var controls = chance.Next(6) == 0 ? [] : Controls.Where(IsReachable).ToList();
        return controls.Count > 0 ? PlaceOf(controls[chance.Next(controls.Count)])
            : new(chance.Next((int)Game.Screen.Size.X), chance.Next((int)Game.Screen.Size.Y));
    }

    private void Run(double seconds)
    {
        driver.Wait(seconds);
        if (MeetsErrors) return;
        try
        {
            driver.ExpectNoError();
        }
        catch (DriverException exception)
        {
            Check(false, exception.Message);
        }
    }

    /// <summary>
    /// Adds a line to the recent actions that the message of a failure lists. Tests call this for what they do between the touches.
    /// </summary>
    public void Note(string what)
    {
        last.Enqueue($"{Game.Time.RealNow,7:0.00}  {what}");
        if (last.Count > Remembered) last.Dequeue();
    }

    private void Check(bool isGood, string fault)
    {
        if (!isGood)
            throw new DriverException($"{fault}.\nSeed {seed}; the last touches, by the game's clock:\n{string.Join('\n', last)}\nOn the screen at {Game.Time.RealNow:0.00}:\n{Engine.Driver.Dump()}");
    }
}
