using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows due notifications in the game's own window when the device doesn't show them itself. Never covers an <see cref="IUndisturbed"/> view.
/// </summary>
public sealed class NotificationBanner : Component, IUpdate
{
    private const string ShowStateName = "Show", CloseStateName = "Close";

    [FromScene] private SceneObject notice = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private Label title = null!;
    [FromScene] private Label text = null!;

    /// <summary>How many seconds the banner stays open, unless the player taps it or an <see cref="IUndisturbed"/> view opens.</summary>
    [FromScene] private float showTime = 5;

    private Step? showing;
    private bool isTapped;

    public void Update()
    {
        if (showing is { HasEnded: false } || !Game.Device.Notifications.IsOneDue || InputService.Instance.IsLocked || MustWait) return;
        if (Game.Device.Notifications.TakeDue() is { } notification) showing = StartStep(Show(notification));
    }

    private static bool MustWait => ViewService.Instance.GetView<IUndisturbed>() is not null;

    private void OnTap() => isTapped = true;

    private IEnumerator Show(Notification notification)
    {
        (title.Text, text.Text, isTapped) = (notification.Title, notification.Text, false);
        notice.Active = true;
        yield return animator.PlayAndWait(ShowStateName);
        var end = Game.Time.RealNow + showTime;
        yield return Wait.Until(() => isTapped || MustWait || Game.Time.RealNow >= end);
        yield return animator.PlayAndWait(CloseStateName);
        notice.Active = false;
    }
}
