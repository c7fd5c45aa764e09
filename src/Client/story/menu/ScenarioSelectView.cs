using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lists the episodes of the main story.</summary>
public sealed class ScenarioSelectView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private SceneObject rows = null!;
    [FromScene] private Template row = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        Show();
        yield break;
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield break;
    }

    private void Show()
    {
        rows.DestroyChildren();
        foreach (var story in UserService.Instance.StructCache.Get<MainScenarioList>()?.ListData ?? [])
            if (story.ScenarioNo > 0) row.Create<ScenarioSelectRow>(rows, row => row.Show(story, OnClick));
    }

    private void OnClick(MainScenarioStruct story)
    {
        if (story.IsUnlocked) StartStep(Open(story));
        else ViewService.Instance.AddView(new CommonConfirmView.CloseContext { TitleTextId = "Scenario020", BodyTextId = "Scenario021", BodyTextParameters = [string.Join('\n', story.Description)], isDisplayBackground = true });
    }

    private IEnumerator Open(MainScenarioStruct story)
    {
        ScenarioPlayStruct? script = null;
        yield return APIService.Instance.SendAsync("scenario/play", new ScenarioPlayStruct(story.ScenarioId), reply => script = reply);
        ScenarioHelper.ScenarioConfirmIfAssetDownload(script!, () => ViewService.Instance.AddView(new ScenarioView.Context
        {
            ScenarioPlayStruct = script!,
            ScenarioInfo = ScenarioView.ScenarioInfo.Of(story),
            OnUpdateScenario = _ => Show(),
        }), null);
    }

    private void OnClickBackButton() => ViewService.Instance.ChangeView(new HomeView.Context());

    public sealed class Context : TivaneViewContext
    {
        public bool isBack;
    }
}
