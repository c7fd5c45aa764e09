using System.Numerics;
using QIR.CORVANTE;

namespace Tivane.Tests;

/// <summary>
/// Two fingers and the back key in no order at all, as a child would play. Whatever they do, the game must go on: no error, nothing locked for
/// long, always something to touch, and a way out of every screen. The same seed plays the same again.
/// </summary>
internal sealed class Fingers(Engine.Driver driver, int seed)
{
    /// <summary>In seconds. The longest that players wait for anything is a song.</summary>
    private const double LongestLock = 30, LongestStay = 300;

    private const int Remembered = 30;

    private readonly Random chance = new(seed);
    private readonly Dictionary<int, Vector2> down = [];
    private readonly Queue<string> last = [];

    /// <summary>An error is told, and no fault: a new start leads on from it.</summary>
    public bool MeetsErrors { get; init; }

    private static string Views => string.Join(", ", Game.Scenes.Open);

    /// <summary>Between two starts nobody takes touches either.</summary>
    private static bool IsLocked => !InputService.IsValid || InputService.Instance.IsLocked;

    private static IEnumerable<Selectable> Controls =>
        Game.Scenes.Open.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllBelow<Selectable>());

    /// <summary>Plays from wherever the game is until that many gestures are done and the last screen has been left.</summary>
    public void Play(int gestures)
    {
        var (views, since) = (Views, Game.Time.RealNow);
        for (var hasLeft = false; gestures > 0 || !hasLeft; gestures--)
        {
            DoAnything();
            hasLeft = views != Views;
            if (hasLeft) (views, since) = (Views, Game.Time.RealNow);
            Check(Game.Time.RealNow - since < LongestStay, IsLocked ? $"A lock stays over {views}" : $"Nothing leads away from {views}");
        }
        Rest();
    }

    /// <summary>Takes all fingers away, and waits until the game can be touched.</summary>
    private void Rest()
    {
        foreach (var finger in down.Keys.ToList()) Lift(finger);
        var end = Game.Time.RealNow + LongestLock;
        while (IsLocked || !Controls.Any(IsReachable))
        {
            Check(Game.Time.RealNow < end, IsLocked ? "A lock stays" : "Nothing can be touched");
            // Whoever still takes touches over a lock, like a store, waits for an answer.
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
                // It stays there until it is needed again.
                Press(finger);
                break;
            default:
                Press(finger);
                Lift(finger);
                break;
        }
        // Mostly before anything has opened, and sometimes long after.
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

    /// <summary>Mostly a control that can be reached.</summary>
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

    /// <summary>Something that was done beside the touches.</summary>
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
