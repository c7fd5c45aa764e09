using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows notifications in the game's own window where the device shows none. Songs, stories, greetings and first steps are not disturbed: it waits for their
/// end.
/// </summary>
public sealed class NotificationBanner : Component, IUpdate
{
    private const string ShowStateName = "Show", CloseStateName = "Close";

    [FromScene] private SceneObject notice = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private Label title = null!;
    [FromScene] private Label text = null!;

    /// <summary>Seconds in which it can be read.</summary>
    [FromScene] private float showTime = 5;

    private Step? showing;
    private bool isTapped;

    public void Update()
    {
        if (showing is { HasEnded: false } || !Game.Device.Notifications.IsOneDue || IsInTheWay) return;
        if (Game.Device.Notifications.TakeDue() is { } notification) showing = StartStep(Show(notification));
    }

    private static bool IsInTheWay => InputService.Instance.IsLocked || BelongsToOthers;

    /// <summary>An idol sings, speaks or explains something to the player, who looks at her alone.</summary>
    private static bool BelongsToOthers =>
        IsOpen<LiveView>() || IsOpen<ScenarioView>() || IsOpen<EventLoginBonusView>() || IsOpen<LoginBonusView>() || IsOpen<TutorialImageDescriptionView>();

    private static bool IsOpen<T>() where T : ViewService.ViewBase => ViewService.Instance.GetView<T>() is not null;

    private void OnTap() => isTapped = true;

    private IEnumerator Show(Notification notification)
    {
        (title.Text, text.Text, isTapped) = (notification.Title, notification.Text, false);
        notice.Active = true;
        yield return animator.PlayAndWait(ShowStateName);
        var end = Game.Time.RealNow + showTime;
        yield return Wait.Until(() => isTapped || BelongsToOthers || Game.Time.RealNow >= end);
        yield return animator.PlayAndWait(CloseStateName);
        notice.Active = false;
    }
}
