using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The ways to the events, each of which has a screen of its own.</summary>
public static class EventHelper
{
    /// <summary>Names an event's picture for the home screen, its name as a picture, and its sign where songs are chosen.</summary>
    public const string homeKey = "home", logoKey = "logo", liveKey = "live";

    /// <summary>Opens an event's screen. One that this version of the game does not have yet can wait for the next.</summary>
    /// <param name="eventId">The event.</param>
    /// <param name="isAdditive">Over what is open, rather than in its place.</param>
    public static void MoveEventTop(string eventId, bool isAdditive)
    {
        if (eventId.Length == 0) return;
        if (ContextOf(eventId) is not { } type)
        {
            Game.Log.Warning($"There is no screen for the event {eventId}.");
            return;
        }
        var context = (TivaneViewContext)Activator.CreateInstance(type)!;
        if (isAdditive) ViewService.Instance.AddView(context);
        else ViewService.Instance.ChangeView(context);
    }

    /// <summary>Shows a button with an event's picture that leads to its screen; none while there is no such event, screen or picture.</summary>
    public static IEnumerator ShowButton(StandardButton button, string eventId, string key, bool isAdditive)
    {
        if (!APIHelper.IsSettingId(eventId) || ContextOf(eventId) is null) yield break;
        Sprite? icon = null;
        yield return AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(PathHelper.EventIconPath(eventId, key), sprite => icon = sprite);
        if (icon is null) yield break;
        button.Object.Active = true;
        button.CachedImage!.Sprite = icon;
        button.OnClick.Add(() => MoveEventTop(eventId, isAdditive));
    }

    /// <summary>Shows a text with its values. Events leave out of their scenes what they have no use for.</summary>
    public static void SetTextParams(StandardText? text, params object?[] content)
    {
        if (text is null) return;
        text.SetTextParams(content);
        text.Object.Active = true;
    }

    public static void SetButtonStatus(StandardButton? button, bool isActive)
    {
        if (button is not null) button.Interactable = isActive;
    }

    private static Type? ContextOf(string eventId) =>
        $"Event{eventId}View" is var name && ViewProvideService.Instance.HasScene(name) ? typeof(EventHelper).Assembly.GetType($"Tivane.{name}+Context") : null;
}
