using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Tells the player that the server hasn't replied for some time, and offers to restart the game. Disappears as soon as the reply arrives.
/// </summary>
public sealed class SilenceNotice : Component, IUpdate
{
    [FromScene] private SceneObject notice = null!;
    [FromScene] private StandardText message = null!;

    /// <summary>Since when the player has been waiting, on the clock of <see cref="Time.RealNow"/>.</summary>
    private double waitingSince;

    /// <summary>Whether the player can't go on at the moment. If they can, a silent request is one that no screen waits for.</summary>
    private static bool IsPlayerWaiting => InputService.Instance.IsLocked || ViewService.Instance.Top is TivaneViewBase { IsDownloading: true }
        || Bootstrap.Instance.GetKernel<BootstrapKernel>() is { IsSetuped: false };

    public void OnReload() => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap();

    void IUpdate.Update()
    {
        var wasActive = notice.Active;
        if (!IsPlayerWaiting) waitingSince = Game.Time.RealNow;
        notice.Active = Game.Time.RealNow - waitingSince >= Timeouts.SilenceNotice && !ErrorService.Instance.IsShow
            && (Math.Max(HttpService.Instance.Silence, BindoraService.Instance.Silence) >= Timeouts.SilenceNotice
                // When a silent request has failed and the next one begins, the notice stays until data arrives.
                || notice.Active && Game.Time.RealNow - HttpService.Instance.LastArrival >= Timeouts.SilenceNotice);
        // A request that is repeated arrives in the end if the player waits. A restart would end it.
        if (notice.Active && !wasActive) message.SetTextId(HttpService.Instance.IsRepeating ? "Embed.SilenceNotice002" : "Embed.SilenceNotice001");
    }
}
