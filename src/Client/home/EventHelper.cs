using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Opens the screens of events, and fills the buttons and texts that belong to events.</summary>
public static class EventHelper
{
    /// <summary>Names of an event's pictures: the button on the home screen, the event's logo, and the button in the song selection.</summary>
    public const string homeKey = "home", logoKey = "logo", liveKey = "live";

    /// <summary>Opens an event's screen. If this version of the game doesn't have that screen, only logs a warning.</summary>
    /// <param name="eventId">Id of the event. If "", nothing happens.</param>
    /// <param name="isAdditive">Whether the event's screen opens over the current one, instead of replacing it.</param>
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

    /// <summary>
    /// Shows a button with an event's picture that opens the event's screen. The button stays hidden if there is no event, no screen or no picture.
    /// </summary>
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

    /// <summary>
    /// Shows a text with the given values. Does nothing if the text is null, because events leave unused texts out of their scenes.
    /// </summary>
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

    /// <summary>
    /// Returns the context class of an event's screen, whose name contains the event's id, or null if this version of the game doesn't have that screen.
    /// </summary>
    private static Type? ContextOf(string eventId) =>
        $"Event{eventId}View" is var name && ViewProvideService.Instance.HasScene(name) ? typeof(EventHelper).Assembly.GetType($"Tivane.{name}+Context") : null;
}
