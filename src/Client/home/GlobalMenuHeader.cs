using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The upper bar of the global menu: rank, stamina and money. On the home screen it also shows the player's name, on other screens the buttons for
/// home, back and help.
/// </summary>
public sealed class GlobalMenuHeader : Component
{
    /// <summary>Called when the player taps the back button. The help button calls <see cref="descriptionReceivers"/>.</summary>
    private readonly List<Action> backReceivers = [];
    private readonly List<Action> descriptionReceivers = [];

    /// <summary>The whole bar, and the buttons for home, back and help, which the home screen doesn't have.</summary>
    [FromScene] private SceneObject header = null!, headerButtonArea = null!;

    /// <summary>The player's rank, their stamina and its maximum, the time until the next point of stamina, and the number of stars.</summary>
    [FromScene] private StandardText rankText = null!, staminaText = null!, staminaMaxText = null!, staminaRecoveryTimeText = null!, diaText = null!;

    /// <summary>The number of the player's coins, and the player's name.</summary>
    [FromScene] private StandardText? goldText, nameText;
    [FromScene] private Animator animator = null!;
    [FromScene] private Gauge expGauge = null!, staminaGauge = null!;
    [FromScene] private APIReceiveHandler receiveHandler = null!;
    [FromScene] private StandardButton? descriptionButton;

    /// <summary>The largest number of stars or coins shown. For larger amounts, this number is followed by a plus.</summary>
    [FromScene] private int quantityLimit;

    /// <summary>Animations that show the form of the bar with the buttons, and the form for the home screen.</summary>
    [FromScene] private string openHeaderAnimationName = "open", closeHeaderAnimationName = "close";
    private GlobalMenuOrder? order;
    private Step? motion, staminaTimer;
    private long shownSeconds;

    /// <summary>Whether the bar is visible, in the form for the home screen or in that for other screens.</summary>
    public bool IsShowHeader => header.Active;

    /// <summary>The player's current stamina: the last value from the server, or a higher one if stamina has recovered since then.</summary>
    public int NowStamina => Math.Max(Cached<UserParameterStruct>()?.Stamina ?? 0, (int)staminaGauge.Slider.Value);

    /// <summary>Called once, when <see cref="GlobalMenuService"/> has created the bar. The bar is hidden at first.</summary>
    public IEnumerator Setup(GlobalMenuOrder order)
    {
        this.order = order;
        HideHeader();
        yield return APIHelper.SideBySide(GetMoneyStruct(), APIHelper.SendOrFindCacheAsync("user/userparameter", new UserParameterStruct()));
        receiveHandler.AddReceiver(new APIReceiver<UserMoneyStruct> { OnReceive = UpdateMoneyParameters });
        receiveHandler.AddReceiver(new APIReceiver<UserParameterStruct> { OnReceive = UpdateParameters });
        receiveHandler.AddReceiver(new APIReceiver<UserStruct> { OnReceive = ShowName });
        UpdateParameters();
        UpdateMoneyParameters();
        ShowName(Cached<UserStruct>());
        UpdateDescriptionButton();
    }

    /// <summary>Shows the bar, either in the form for the home screen or in that for all other screens.</summary>
    /// <returns>The step of the animation, to wait for its end.</returns>
    public Step OpenHeader(bool isHome)
    {
        var state = isHome ? closeHeaderAnimationName : openHeaderAnimationName;
        var isThere = header.IsActive && headerButtonArea.Active && animator.IsPlaying(state);
        if (!header.IsActive)
        {
            header.Active = true;
            StartStaminaTimer();
        }
        order?.BringToFront();
        if (!isHome) headerButtonArea.Active = true;
        // If the previous screen already had the same form of the bar, the animation doesn't play again.
        return isThere && motion is not null ? motion : Play(state);
    }

    /// <summary>Hides the bar and gives it the form for the home screen.</summary>
    public Step CloseHeader()
    {
        header.Active = false;
        return Play(closeHeaderAnimationName);
    }

    /// <summary>Hides the bar but keeps its form, which <see cref="ShowHeader"/> shows again.</summary>
    public void HideHeader() => header.Active = headerButtonArea.Active = false;

    /// <summary>Shows the hidden bar again, in the form that it had before.</summary>
    public void ShowHeader()
    {
        header.Active = headerButtonArea.Active = true;
        order?.BringToFront();
        StartStaminaTimer();
    }

    public IEnumerator GetMoneyStruct(Action<UserMoneyStruct>? onGet = null) =>
        APIHelper.SendOrFindCacheAsync(TutorialService.IsTutorialPart1() ? "tutorial/getusermoney" : "user/usermoney", new UserMoneyStruct(), onGet);

    public void AddBackReceiver(Action receiver) => backReceivers.Add(receiver);

    public void RemoveBackReceiver(Action receiver) => backReceivers.Remove(receiver);

    public void AddDescriptionReceiver(Action receiver)
    {
        descriptionReceivers.Add(receiver);
        UpdateDescriptionButton();
    }

    public void RemoveDescriptionReceiver(Action receiver)
    {
        descriptionReceivers.Remove(receiver);
        UpdateDescriptionButton();
    }

    /// <param name="parameter">The new values. If null, the last ones from the server are used.</param>
    public void UpdateParameters(UserParameterStruct? parameter = null)
    {
        if ((parameter ?? Cached<UserParameterStruct>()) is not { } now) return;
        rankText.SetTextParams(now.Rank);
        staminaMaxText.SetTextParams(now.MaxStamina);
        (expGauge.MinValue, expGauge.MaxValue) = (0, 100);
        // At the highest rank, both limits are equal.
        expGauge.NowValue = now.NextExp > now.PreExp ? MathHelper.GetPercentage(now.PreExp, now.NextExp, now.Exp) : 100;
        (staminaGauge.MinValue, staminaGauge.MaxValue) = (0, now.MaxStamina);
        staminaGauge.NowValue = now.Stamina;
        staminaText.SetTextParams(now.Stamina);
        ShowCountdown(ConstList.STAMINA_ONE_UP_SECONDS);
        StartStaminaTimer(now);
    }

    /// <param name="money">The new values. If null, the last ones from the server are used.</param>
    public void UpdateMoneyParameters(UserMoneyStruct? money = null)
    {
        if ((money ?? Cached<UserMoneyStruct>()) is not { } now) return;
        diaText.SetTextParams(LanguageHelper.GetMaxQuantityString(now.FreeStone + now.PaidStone, quantityLimit));
        goldText?.SetTextParams(LanguageHelper.GetMaxQuantityString(now.Gold, quantityLimit));
    }

    private static T? Cached<T>() where T : BaseStruct => UserService.Instance.StructCache.Get<T>();

    private void ShowName(UserStruct? user) => nameText?.SetTextParams(user?.Nickname ?? "");

    private void UpdateDescriptionButton()
    {
        if (descriptionButton is not null) descriptionButton.Interactable = descriptionReceivers.Count > 0;
    }

    /// <summary>
    /// Plays an animation and returns the step that waits for its end. The step for the previous animation is stopped, because that one never reaches
    /// its end.
    /// </summary>
    private Step Play(string state)
    {
        motion?.Stop();
        return motion = StartStep(AnimationHelper.WaitEndPlayAnimation(animator, state));
    }

    private void StartStaminaTimer(UserParameterStruct? parameter = null)
    {
        staminaTimer?.Stop();
        staminaTimer = StartStep(StaminaUpdateRemaningTime(parameter ?? Cached<UserParameterStruct>()));
    }

    /// <summary>
    /// Increases the shown stamina as it recovers. Always counts from the server's last values, so that restarting this step adds no point twice.
    /// </summary>
    private IEnumerator StaminaUpdateRemaningTime(UserParameterStruct? last)
    {
        if (last is null || !long.TryParse(last.StaminaOneUpDate, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var dueTime)) yield break;
        var stamina = last.Stamina;
        staminaRecoveryTimeText.Object.Active = true;
        while (stamina < last.MaxStamina)
        {
            var remaining = dueTime - QIR.CORVANTE.TimeService.Instance.NowUnixTime;
            if (remaining < 0)
            {
                stamina++;
                dueTime += ConstList.STAMINA_ONE_UP_SECONDS;
                continue;
            }
            ShowStamina(stamina);
            ShowCountdown(remaining);
            yield return null;
        }
        ShowStamina(stamina);
        ShowCountdown(ConstList.STAMINA_ONE_UP_SECONDS);
        // Full stamina doesn't recover, so there is no countdown.
        staminaRecoveryTimeText.Object.Active = false;
    }

    private void ShowStamina(int stamina)
    {
        if ((int)staminaGauge.NowValue == stamina) return;
        staminaGauge.NowValue = stamina;
        staminaText.SetTextParams(stamina);
    }

    private void ShowCountdown(long seconds)
    {
        if (shownSeconds == seconds) return;
        shownSeconds = seconds;
        staminaRecoveryTimeText.SetTextParams(TimeHelper.GetStaminaRecoveryTime(DateTime.MinValue.AddSeconds(seconds)));
    }

    private void OnClickMenuButton() => ViewService.Instance.AddView(new HeaderMenuPopupView.Context());

    private void OnClickHomeButton()
    {
        if (ViewService.Instance.GetView<HomeView>() is null) ViewService.Instance.ChangeView(new HomeView.Context());
        else StartStep(ReturnHome());
    }

    private static IEnumerator ReturnHome()
    {
        foreach (var view in ViewService.Instance.GetViews<ViewService.ViewBase>().Reverse())
            if (view is not HomeView && view.Exists()) yield return ViewService.Instance.RemoveView(view);
    }

    private void OnClickBackButton()
    {
        foreach (var receiver in backReceivers.ToArray()) receiver();
    }

    private void OnClickDescriptionButton()
    {
        foreach (var receiver in descriptionReceivers.ToArray()) receiver();
    }

    private void OnClickStarButton() => ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Star });

    private void OnClickStaminaButton() => ViewService.Instance.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Stamina });
}
