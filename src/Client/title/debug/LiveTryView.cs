/*
 * Goes straight to the live selection without the title screen: once the bootstrap is set up, it
 * logs in, requests the data update, loads the texts and changes the view, each step waiting for
 * the one before.
 */
using System.Collections;
using QIR.CORVANTE;
namespace Tivane;
public sealed class LiveTryView : TivaneViewBase, IViewDidLoadHandler
{
    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent) { yield break; }
    protected override void OnStart() => StartStep(Run());
    private IEnumerator Run()
    {
        yield return Wait.Until(() => Game.Scenes.Get<BootstrapKernel>()!.IsSetuped);
        yield return LoginService.Instance.Login(Agree);
        yield return APIService.Instance.SendAsync("data/update", new EmptyStruct());
        yield return LanguageService.Instance.LoadTexts();
        ViewService.Instance.ChangeView(new LiveSelectView.Context());
    }
    /// <summary>
    /// Stands in for the terms pop-up and accepts at once.
    /// </summary>
    private static IEnumerator Agree(Action<bool> onAgree) { onAgree(true); yield break; }
    public class Context : TivaneViewContext;
}
