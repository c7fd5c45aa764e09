using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Desktop;

/// <summary>
/// Prints when each stage of the game's start was reached, to find slow ones. On a busy machine, the processor time and the number of frames are more
/// meaningful than the elapsed time.
/// </summary>
internal sealed class StartTiming
{
    private static readonly (string Name, Func<bool> IsReached)[] steps =
    [
        ("first picture", static () => true),
        ("splash screen", static () => IsOpen<SplashView>() || IsOpen<TitleView>()),
        ("environment chosen", static () => ConfigService.Instance.IsSetuped),
        ("asset index read", static () => AssetBundleService.Instance.AssetVersion.Length > 0),
        ("pack index read", static () => BindoraService.Instance.VerdoVersion.Length > 0),
        ("start-up over", static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.IsSetuped),
        ("title open", IsOpen<TitleView>),
        ("title takes touches", static () => !InputService.Instance.IsLocked),
        ("logged in", static () => LoginService.Instance.IsLogined),
        ("texts there", static () => UserService.Instance.StructCache.Get<TextMstStruct>() is not null),
        ("home open", IsOpen<HomeView>),
        ("home takes touches", static () => !InputService.Instance.IsLocked),
    ];

    private readonly DateTime start = Process.GetCurrentProcess().StartTime;
    private int next;

    /// <summary>Called after each frame. Prints the stages reached since the last call.</summary>
    public void Follow()
    {
        for (; next < steps.Length && Bootstrap.IsValid && steps[next].IsReached(); next++)
            Console.WriteLine($"{(DateTime.Now - start).TotalMilliseconds,6:0} ms  {steps[next].Name,-20}{Environment.CpuUsage.TotalTime.TotalMilliseconds,6:0} ms worked{Game.Time.Frame,6} frames");
    }

    private static bool IsOpen<T>() where T : ViewService.ViewBase => ViewService.Instance.GetView<T>() is { IsLoaded: true };
}
