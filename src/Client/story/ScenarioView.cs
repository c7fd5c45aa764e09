using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Plays a story, reports to the server that it has been read, shows the rewards, and offers the next story.</summary>
public sealed partial class ScenarioView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private ScenarioPlayer scenarioPlayer = null!;

    /// <summary>Graphics that stay hidden until the script's assets have been loaded.</summary>
    [FromScene] private Graphic[] hideGraphics = [];
    private Context context = new();
    private bool showedHeader;
    private bool showedFooter;

    private static GlobalMenuService? Menu =>
        GlobalMenuService.IsValid && GlobalMenuService.Instance is { Header: not null, Footer: not null } menu ? menu : null;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        foreach (var graphic in hideGraphics) graphic.Enabled = false;
        context = viewLoadEvent.GetContext<Context>()!;
        if (Menu is { } menu) (showedHeader, showedFooter) = (menu.Header!.IsShowHeader, menu.Footer!.IsShowFooter);
        yield break;
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        yield return OnViewDidAddChangeEffect();
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return ViewChangeEffectService.Instance.FadeOut(this);
        if (showedHeader) Menu?.Header!.ShowHeader();
        if (showedFooter) Menu?.Footer!.ShowFooter();
        context.OnClose?.Invoke();
    }

    /// <summary>Loads the script's assets and starts the story. Ends when the story has started, not when it is over.</summary>
    private IEnumerator OnViewDidAddChangeEffect()
    {
        using (InputService.Instance.ScopeLock())
        {
            yield return AssetBundleHelper.UnloadUnusedAssets();
            yield return scenarioPlayer.Load(context.ScenarioPlayStruct);
        }
        yield return ViewChangeEffectService.Instance.FadeTo(Begin);
    }

    private void Begin()
    {
        foreach (var graphic in hideGraphics) graphic.Enabled = true;
        if (showedHeader) Menu?.Header!.HideHeader();
        if (showedFooter) Menu?.Footer!.HideFooter();
        if (context.ScenarioInfo is { } info) scenarioPlayer.ScenarioChapter.SetChapterInfo(info.Title, info.ChapterNo, info.ScenarioNo);
        else if (context.Title.Length > 0) scenarioPlayer.ScenarioChapter.SetChapterInfo(context.Title, 0, 0);
        PlayScenario(context.ScenarioPlayStruct, context.ScenarioInfo?.NextScenarioId ?? "", OnScenarioEnd);
    }

    private void PlayScenario(ScenarioPlayStruct scenarioCommands, string nextScenarioId, Action onEnd) =>
        CoroutineHelper.StartCoroutineOnEndAction(this, scenarioPlayer.Play(scenarioCommands, nextScenarioId), onEnd);

    public sealed class ScenarioInfo
    {
        public int ChapterNo;
        public int ScenarioNo;
        public string Title = "";
        public string NextScenarioId = "";

        public static ScenarioInfo Of(ScenarioStruct story) =>
            new()
            {
                ChapterNo = (story as MainScenarioStruct)?.ChapterNo ?? 0,
                ScenarioNo = story.ScenarioNo,
                Title = story.Title,
                NextScenarioId = story.NextScenarioId,
            };
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Title on the chapter card if <see cref="ScenarioInfo"/> is null.</summary>
        public string Title = "";

        /// <summary>The script to play. If it has no id, the server gets no report when it has been read.</summary>
        public ScenarioPlayStruct ScenarioPlayStruct = new();
        public ScenarioInfo? ScenarioInfo;
        public Action? OnClose;

        /// <summary>Called with the id of the story when it has been read.</summary>
        public Action<string>? OnUpdateScenario;

        /// <summary>Whether this story introduces an event. Then no next story is offered, and the view closes after the rewards.</summary>
        public bool IsEventPrologue;

        public override IEnumerator FillSample()
        {
            var story = ScenarioSelectHelper.Find(ScenarioPlayStruct.ScenarioId) ?? ScenarioSelectHelper.FirstStory;
            ScenarioInfo = ScenarioInfo.Of(story);
            yield return APIService.Instance.SendAsync("scenario/play", new ScenarioPlayStruct(story.ScenarioId), reply => ScenarioPlayStruct = reply);
        }
    }
}
