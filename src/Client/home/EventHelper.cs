using QIR.CORVANTE;

namespace Tivane;

/// <summary>The ways to the events, each of which has a screen of its own.</summary>
public static class EventHelper
{
    /// <summary>Names an event's picture for the home screen.</summary>
    public const string homeKey = "home";

    /// <summary>Opens an event's screen. One that this version of the game does not have yet can wait for the next.</summary>
    /// <param name="eventId">The event.</param>
    /// <param name="isAdditive">Over what is open, rather than in its place.</param>
    public static void MoveEventTop(string eventId, bool isAdditive)
    {
        if (eventId.Length == 0) return;
        var name = $"Event{eventId}View";
        if (typeof(EventHelper).Assembly.GetType($"Tivane.{name}+Context") is not { } type || !ViewProvideService.Instance.HasScene(name))
        {
            Game.Log.Warning($"There is no screen for the event {eventId}.");
            return;
        }
        var context = (TivaneViewContext)Activator.CreateInstance(type)!;
        if (isAdditive) ViewService.Instance.AddView(context);
        else ViewService.Instance.ChangeView(context);
    }
}
