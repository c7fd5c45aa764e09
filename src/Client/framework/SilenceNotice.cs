using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Tells the player that the server hasn't replied for some time, and offers to restart the game. Disappears as soon as the reply arrives.
/// </summary>
public sealed class SilenceNotice : Component, IUpdate
{
    [FromScene] private SceneObject notice = null!;

    /// <summary>Since when the player has been waiting, on the clock of <see cref="Time.RealNow"/>.</summary>
    private double waitingSince;

    /// <summary>Whether the player can do nothing at the moment. If not, a silent request is one that no screen waits for.</summary>
    private static bool IsPlayerWaiting => InputService.Instance.IsLocked || Bootstrap.Instance.GetKernel<BootstrapKernel>() is { IsSetuped: false };

    public void OnReload() => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap();

    void IUpdate.Update()
    {
        if (!IsPlayerWaiting) waitingSince = Game.Time.RealNow;
        notice.Active = Game.Time.RealNow - waitingSince >= Timeouts.SilenceNotice && HttpService.Instance.Silence >= Timeouts.SilenceNotice
            && !ErrorService.Instance.IsShow;
    }
}
