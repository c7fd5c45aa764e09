using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The calendar of a login bonus: today's day is stamped, and the player gets what it brings.</summary>
public sealed class EventLoginBonusView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler, IViewDidAddHandler
{
    private readonly List<LoginBonusObject> loginBonusObjectList = [];

    [FromScene] private Template acceptObject = null!;
    [FromScene] private SceneObject acceptGroupOne = null!, acceptGroupSecond = null!;
    [FromScene] private RawImage backGroundImage = null!;
    [FromScene] private CanvasGroup bonusArea = null!;
    [FromScene] private SceneObject particleObject = null!, touchArea = null!;

    /// <summary>More days than this stand in two rows.</summary>
    [FromScene] private int maxLineContent = 7;

    /// <summary>Seconds before today's stamp.</summary>
    [FromScene] private float waitTime = 1;

    /// <summary>Seconds in which the calendar appears, and goes.</summary>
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

    /// <summary>Also what the back key does; before the stamp has fallen there is no way out.</summary>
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

        /// <summary>The first calendar that the player gets today, or the one whose id is given; some days where he has been here already.</summary>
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
