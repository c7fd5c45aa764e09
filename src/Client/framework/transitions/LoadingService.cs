using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows that the game waits: a small indicator while anything comes over the network, or while a view takes longer to open than a moment, whatever
/// it waits for; and the screen of long loads. Views that only move when they come and go never bring it up.
/// </summary>
public sealed class LoadingService : SingletonComponent<LoadingService>
{
    private const string MiddleLoadingPath = "Tivane/MiddleLoading/MiddleLoading.prefab";

    /// <summary>The small indicator.</summary>
    [FromScene] private SceneObject shortLoading = null!;

    /// <summary>How long it stays after the last request, so that it doesn't flicker between two.</summary>
    [FromScene] private float shortLoadingDispSecond;

    /// <summary>Takes its place in the middle where nothing else is seen.</summary>
    [FromScene] private SceneObject bareLoading = null!;

    private float shortLoadingSecond, awaitedSecond;

    /// <summary>None until <see cref="SetupLoading"/> is over.</summary>
    public MiddleLoading? MiddleLoading { get; private set; }

    /// <summary>Whether the small indicator may show at all.</summary>
    public bool IsShowShortLoading { get; set; } = true;

    /// <summary>Has the small indicator on, whatever goes on.</summary>
    public bool IsActiveShortLoading { get; set; }

    /// <summary>Part of the start-up.</summary>
    public IEnumerator SetupLoading() => AssetBundleService.Instance.LoadAssetAsync<Template>(MiddleLoadingPath,
        template => MiddleLoading = template?.Create(Object).Get<MiddleLoading>());

    /// <summary>Follows what is pending, for as long as the service lives.</summary>
    public IEnumerator ObserveHttpRequest()
    {
        while (true)
        {
            if (!IsShowShortLoading)
            {
                shortLoading.Active = bareLoading.Active = false;
                yield return null;
                yield return null;
                continue;
            }
            var isCovered = MiddleLoading is { IsShow: true };
            awaitedSecond = !isCovered && (ViewService.Instance.IsAwaited || IsTopBare()) ? awaitedSecond + Game.Time.Delta : 0;
            var isLong = awaitedSecond > Patience.Sign;
            if (IsActiveShortLoading || isLong || !isCovered && IsPending()) shortLoadingSecond = 0;
            else shortLoadingSecond += Game.Time.Delta;
            shortLoading.Active = shortLoadingDispSecond > shortLoadingSecond;
            bareLoading.Active = isLong && (awaitedSecond > Patience.LargeSign || IsBare());
            yield return null;
        }
    }

    protected override IEnumerator OnInitialize()
    {
        StartStep(ObserveHttpRequest());
        yield break;
    }

    /// <summary>The last screen has closed or is darkened, and nothing of the next one is visible yet.</summary>
    private static bool IsBare()
    {
        var effects = ViewChangeEffectService.Instance;
        return IsTopBare() || effects.BackgroundFocusEffect.IsBare
            || effects is { IsChangingInSight: true, AlphaFadeEffect.IsBare: true } && ViewService.Instance.Top is not { Object.Scene.IsShown: true };
    }

    private static bool IsTopBare() => ViewService.Instance.Top is TivaneViewBase { IsBare: true };

    private static bool IsPending() => HttpService.Instance.RequestCount() != 0 || BindoraService.Instance.RequestCount() != 0;
}
