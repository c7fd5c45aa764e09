using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Sample of a screen that has much to load. It opens behind the loading screen, whose gauge shows how many idols have been loaded.
/// </summary>
public sealed class StageView : TivaneViewBase, IViewDidLoadHandler
{
    private const int Idols = 9;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        if (LoadingService.Instance.MiddleLoading is not { } loading) yield break;
        loading.MaxValue = Idols;
        for (var idol = 1; idol <= Idols; idol++)
        {
            var path = $"Tivane/Title/Idol/{idol}.png";
            yield return Game.Jobs.Run(() => Game.Assets.Find<Sprite>(path));
            loading.Value = idol;
        }
    }

    public sealed class Context : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.MiddleLoading;
    }
}
