using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows that the game is loading: a small indicator during network requests and while a view takes long to open, and a loading screen for long
/// loads. Views that only play their opening or closing animation don't cause an indicator.
/// </summary>
public sealed class LoadingService : SingletonComponent<LoadingService>
{
    private const string MiddleLoadingPath = "Tivane/MiddleLoading/MiddleLoading.prefab";

    /// <summary>The small loading indicator.</summary>
    [FromScene] private SceneObject shortLoading = null!;

    /// <summary>How many seconds the small indicator stays visible after the last request, so that it doesn't flicker between two requests.</summary>
    [FromScene] private float shortLoadingDispSecond;

    /// <summary>The large loading indicator in the middle of the screen. It is shown when the screen is empty, or when the wait is long.</summary>
    [FromScene] private CanvasGroup bareLoading = null!;

    /// <summary>
    /// How many seconds the large indicator stays visible at least, so that it never only flashes up. If the next screen is ready earlier, the
    /// indicator fades out over it.
    /// </summary>
    [FromScene] private float bareLoadingDispSecond = 0.4f;

    /// <summary>The duration in seconds in which the large indicator fades in and out.</summary>
    [FromScene] private float bareLoadingFadeSecond = 0.2f;

    // Seconds since the last request has ended, seconds that the player has been waiting for a view, and seconds since the large indicator appeared.
    private float shortLoadingSecond, awaitedSecond, bareLoadingSecond;

    /// <summary>The loading screen for long loads. Null until <see cref="SetupLoading"/> has loaded it.</summary>
    public MiddleLoading? MiddleLoading { get; private set; }

    /// <summary>
    /// Whether loading indicators may be shown at all. Turned off by screens that show the progress themselves or play an animation during the load.
    /// </summary>
    public bool IsShowShortLoading { get; set; } = true;

    /// <summary>Shows the small loading indicator even if no request is running. Set by screens that wait for something else.</summary>
    public bool IsActiveShortLoading { get; set; }

    /// <summary>Loads the loading screen. Called during the start-up.</summary>
    public IEnumerator SetupLoading() => AssetBundleService.Instance.LoadAssetAsync<Template>(MiddleLoadingPath,
        template => MiddleLoading = template?.Create(Object).Get<MiddleLoading>());

    /// <summary>Shows and hides the loading indicators, in every frame, for as long as the service exists.</summary>
    public IEnumerator ObserveHttpRequest()
    {
        while (true)
        {
            if (!IsShowShortLoading)
            {
                shortLoading.Active = bareLoading.Object.Active = false;
                bareLoading.Alpha = 0;
                // While indicators are turned off, this is checked only in every other frame.
                yield return null;
                yield return null;
                continue;
            }
            var isCovered = MiddleLoading is { IsShow: true };
            awaitedSecond = !isCovered && (ViewService.Instance.IsAwaited || IsTopBare()) ? awaitedSecond + Game.Time.Delta : 0;
            var isLong = awaitedSecond > Timeouts.Indicator;
            if (IsActiveShortLoading || isLong || !isCovered && IsPending()) shortLoadingSecond = 0;
            else shortLoadingSecond += Game.Time.Delta;
            shortLoading.Active = shortLoadingDispSecond > shortLoadingSecond;
            ShowBareLoading(awaitedSecond > (IsScreenEmpty() ? Timeouts.EmptyScreenIndicator : Timeouts.LargeIndicator));
            yield return null;
        }
    }

    protected override IEnumerator OnInitialize()
    {
        StartStep(ObserveHttpRequest());
        yield break;
    }

    /// <summary>
    /// Whether the player sees an empty or darkened screen, because the old view is gone and nothing of the next one is visible yet.
    /// </summary>
    private static bool IsScreenEmpty()
    {
        var effects = ViewChangeEffectService.Instance;
        return IsTopBare() || effects.BackgroundFocusEffect.IsScreenEmpty
            || effects is { IsChangingInSight: true, AlphaFadeEffect.IsScreenEmpty: true } && ViewService.Instance.Top is not { Object.Scene.IsShown: true };
    }

    private void ShowBareLoading(bool isNeeded)
    {
        bareLoadingSecond = bareLoading.Alpha > 0 ? bareLoadingSecond + Game.Time.Delta : 0;
        var isOn = isNeeded || bareLoadingSecond > 0 && bareLoadingSecond < bareLoadingDispSecond;
        bareLoading.Alpha = Math.Clamp(bareLoading.Alpha + (isOn ? 1 : -1) * Game.Time.Delta / bareLoadingFadeSecond, 0, 1);
        bareLoading.Object.Active = bareLoading.Alpha > 0;
    }

    private static bool IsTopBare() => ViewService.Instance.Top is TivaneViewBase { IsEmpty: true };

    private static bool IsPending() => HttpService.Instance.RequestCount() != 0 || BindoraService.Instance.RequestCount() != 0;
}
