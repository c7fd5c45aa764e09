using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the calendar of a special login bonus, stamps the current day, and then shows its reward.</summary>
public sealed class EventLoginBonusView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler, IViewDidAddHandler
{
    private readonly List<LoginBonusObject> loginBonusObjectList = [];

    [FromScene] private Template acceptObject = null!;
    [FromScene] private SceneObject acceptGroupOne = null!, acceptGroupSecond = null!;
    [FromScene] private RawImage backGroundImage = null!;
    [FromScene] private CanvasGroup bonusArea = null!;
    [FromScene] private SceneObject particleObject = null!, touchArea = null!;

    /// <summary>If there are more days than this, they are shown in two rows.</summary>
    [FromScene] private int maxLineContent = 7;

    /// <summary>Delay before the current day is stamped, in seconds.</summary>
    [FromScene] private float waitTime = 1;

    /// <summary>Duration of the calendar's fade-in and fade-out, in seconds.</summary>
    [FromScene] private float fadeTime = 0.25f;
    private Context context = new();
    private bool isClosing;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        var bonus = context.LoginBonusStruct;
        yield return backGroundImage.Load(PathHelper.LoginBonusBackGroundImagePath(bonus.LoginBonusId));
        var days = bonus.LoginBonusPresentList?.ListData ?? [];
        var hasSecondRow = days.Count > maxLineContent;
        var split = hasSecondRow ? (days.Count + 1) / 2 : days.Count;
        acceptGroupSecond.Active = hasSecondRow;
        foreach (var day in days)
        {
            var cell = acceptObject.Create<LoginBonusObject>(day.LoginCount > split ? acceptGroupSecond : acceptGroupOne);
            cell.StartStep(cell.SetBonusObject(day, bonus));
            loginBonusObjectList.Add(cell);
        }
        while (!loginBonusObjectList.TrueForAll(static cell => cell.IsInitialized)) yield return null;
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        Game.Tweens.Create().Alpha(bonusArea, 1, fadeTime).SetTarget(bonusArea.Transform);
        particleObject.Active = true;
        StartStep(PlayAnimation());
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return Game.Tweens.Create().Alpha(bonusArea, 0, fadeTime).SetTarget(bonusArea.Transform);
    }

    private IEnumerator PlayAnimation()
    {
        if (loginBonusObjectList.Find(static cell => cell.IsTodayBonus) is { } today)
        {
            yield return Wait.Seconds(waitTime);
            yield return today.PlayStampAnimation();
        }
        touchArea.Active = true;
    }

    /// <summary>Called by a tap or the back key. Does nothing until the current day is stamped and its reward was shown.</summary>
    private void OnClickTouchArea()
    {
        if (isClosing || !touchArea.Active) return;
        isClosing = true;
        context.OnClose?.Invoke();
        ViewService.Instance.RemoveView(this);
    }

    public sealed class Context : TivaneViewContext
    {
        public Action? OnClose;
        public LoginBonusStruct LoginBonusStruct = new();

        /// <summary>
        /// Sample data: one of today's calendars, with the given id if there is one. If the player gets no calendar today, one is made up.
        /// </summary>
        public override IEnumerator FillSample()
        {
            var today = UserService.Instance.StructCache.Get<HomeStruct>()?.LoginBonusList?.ListData
                .Find(bonus =>
                    bonus.Type == LoginBonusType.Special && (LoginBonusStruct.LoginBonusId.Length == 0 || bonus.LoginBonusId == LoginBonusStruct.LoginBonusId));
            LoginBonusStruct = today ?? new()
            {
                LoginBonusId = "1",
                LoginCount = 3,
                LoginBonusPresentList = new() { ListData = [.. Enumerable.Range(1, 7)
                    .Select(static day => new LoginBonusPresentStruct { LoginCount = day, PresentGoodsList = PresentGoodsList.Sample })] },
            };
            yield break;
        }
    }
}
