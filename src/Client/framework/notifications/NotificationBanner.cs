using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows notifications in the game's own window where the device shows none. Songs and greetings are not disturbed: they wait for the end.</summary>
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

    /// <summary>An idol sings or greets the player, who looks at her alone.</summary>
    private static bool BelongsToOthers => ViewService.Instance is var views
        && (views.GetView<LiveView>() is not null || views.GetView<EventLoginBonusView>() is not null || views.GetView<LoginBonusView>() is not null);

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
