namespace Tivane.Engine;

/// <summary>Gives code on the main thread access to all parts of the running game. Only one game can run at a time.</summary>
public static class Game
{
    private static GameLoop? running;

    public static GameLoop Loop => running ?? throw new InvalidOperationException("No game is running; create a GameLoop first.");

    public static bool IsRunning => running is not null;

    public static Time Time => Loop.Time;
    public static Log Log => Loop.Log;
    public static Jobs Jobs => Loop.Jobs;
    public static Assets Assets => Loop.Assets;
    public static Scenes Scenes => Loop.Scenes;
    public static Steps Steps => Loop.Steps;
    public static Tweens Tweens => Loop.Tweens;
    public static GameScreen Screen => Loop.Screen;
    public static Display Display => Loop.Display;
    public static Input Input => Loop.Input;
    public static Layout Layout => Loop.Layout;
    public static Sound Sound => Loop.Sound;
    public static Device Device => Loop.Device;
    public static Storage Storage => Loop.Storage;
    public static Preferences Preferences => Loop.Preferences;
    public static PackageCache PackageCache => Loop.PackageCache;

    /// <summary>Random numbers. With a manual clock the seed is fixed, so that every run is the same.</summary>
    public static Random Random => Loop.Random;

    internal static Components Components => Loop.Components;

    /// <summary>Runs a callback and logs its exception, if any, so that the callbacks after it still run.</summary>
    internal static void Guard<T>(T target, Action<T> callback)
    {
        try
        {
            callback(target);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"in {target}");
        }
    }

    internal static void Begin(GameLoop loop) =>
        running = running is null ? loop : throw new InvalidOperationException("A game is running already; dispose it first.");

    internal static void End() => running = null;
}
