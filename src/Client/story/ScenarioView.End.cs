using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>What happens after a story's last page: the report to the server, the rewards, and the offer to read the next story.</summary>
public sealed partial class ScenarioView
{
    private static readonly Dictionary<string, TutorialProgress> tutorialResults = new()
    {
        [TutorialService.TutorialScenarioId001] = TutorialProgress.ScenarioResult001,
        [TutorialService.TutorialScenarioId002] = TutorialProgress.ScenarioResult002,
        [TutorialService.TutorialScenarioId003] = TutorialProgress.ScenarioResult003,
        [TutorialService.TutorialScenarioId004] = TutorialProgress.ScenarioResult004,
    };

    private void OnScenarioEnd()
    {
        if (APIHelper.IsSettingId(context.ScenarioPlayStruct.ScenarioId)) StartStep(ScenarioEndCoroutine());
        else RemoveSelf();
    }

    /// <summary>
    /// Reports to the server that the story has been read. Then shows the rewards, and offers the next story or continues the tutorial. Without a
    /// reply, nothing follows and the story stays unread.
    /// </summary>
    private IEnumerator ScenarioEndCoroutine()
    {
        using var input = InputService.Instance.ScopeLock();
        var isTutorial = TutorialService.IsTutorialScenario();
        var id = context.ScenarioPlayStruct.ScenarioId;
        var progress = new ScenarioProgressStruct { ScenarioId = id, ScenarioStatus = ScenarioStatusType.End };
        yield return APIService.Instance.SendAsync(isTutorial ? "tutorial/setscenarioprogress" : "scenario/finish", progress, reply => progress = reply);
        if (isTutorial) yield return TutorialService.Instance.SetProgress((int)tutorialResults.GetValueOrDefault(id, TutorialProgress.ScenarioResult005));
        var goods = progress.Present.PresentGoodsList.ListData;
        if (context.IsEventPrologue) yield return OpenPresentPopup(goods, RemoveSelf);
        else if (goods.Count > 0) yield return OpenPresentPopup(goods, OpenNextScenarioPopup);
        else OpenNextScenarioPopup();
    }

    private static IEnumerator OpenPresentPopup(List<PresentGoodsStruct> presents, Action onClose) =>
        ItemAcceptPopupView.Open(presents, new() { BodyTextId = "Popup024", OnRemoved = onClose });

    private void OpenNextScenarioPopup()
    {
        if (TutorialService.IsTutorialScenario()) StartStep(TutorialService.Instance.NextViewCoroutine(null));
        else NextScenario();
    }

    private void NextScenario()
    {
        var next = context.ScenarioInfo is { } info && APIHelper.IsSettingId(info.NextScenarioId)
            ? ScenarioSelectHelper.Find(info.NextScenarioId, onlyUnlocked: true) : null;
        if (ScenarioSelectHelper.Find(context.ScenarioPlayStruct.ScenarioId) is { } told) context.OnUpdateScenario?.Invoke(told.ScenarioId);
        if (next is null)
        {
            RemoveSelf();
            return;
        }
        ViewService.Instance.AddView(new CommonConfirmView.CustomConfirmContext
        {
            TitleTextId = "Popup012",
            BodyTextId = "Popup016",
            BodyTextParameters = [next.Title],
            isDisplayBackground = true,
            ButtonContexts =
            [
                new() { Color = CommonConfirmView.ButtonColor.Blue, TextId = "Popup003", OnClick = RemoveSelf },
                new()
                {
                    Color = CommonConfirmView.ButtonColor.Yellow,
                    TextId = "Popup017",
                    OnClick = () => StartStep(LoadNextScenario(next.ScenarioId, ScenarioInfo.Of(next))),
                },
            ],
        });
    }

    private IEnumerator LoadNextScenario(string scenarioId, ScenarioInfo nextScenarioInfo) => ScenarioHelper.RequestScript(scenarioId, script =>
    {
        (context.ScenarioInfo, context.ScenarioPlayStruct) = (nextScenarioInfo, script);
        StartStep(BeginNextScenario());
    }, onCancel: RemoveSelf, onEnded: RemoveSelf);

    /// <summary>
    /// Starts the next story. The end of the previous story stays visible until the next one has been loaded. So the loading sign doesn't appear
    /// automatically, and is switched on here.
    /// </summary>
    private IEnumerator BeginNextScenario()
    {
        LoadingService.Instance.IsActiveShortLoading = true;
        try
        {
            yield return OnViewDidAddChangeEffect();
        }
        finally
        {
            if (LoadingService.IsValid) LoadingService.Instance.IsActiveShortLoading = false;
        }
    }

    /// <summary>Returns to the screen from which the story was opened, or to the home screen if there is none.</summary>
    private void RemoveSelf()
    {
        // The oldest open view. If it is this one, there is no screen below it.
        if (ViewService.Instance.GetView<ViewService.ViewBase>() != this) ViewService.Instance.RemoveView(this);
        else ViewService.Instance.ChangeView(new HomeView.Context());
    }
}
