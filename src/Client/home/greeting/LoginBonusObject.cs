using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A day of a calendar, with what it brings. Past days are stamped; today's waits for it.</summary>
public sealed class LoginBonusObject : Component
{
    private readonly string stampAnimationName = "achievement_stamp";

    [FromScene] private Image iconImage = null!;
    [FromScene] private ImageToggle ribbonImage = null!;
    [FromScene] private StandardText quantityText = null!, loginCountText = null!;
    [FromScene] private Animator animator = null!;

    /// <summary>Seconds in which the stamp can be looked at.</summary>
    [FromScene] private float waitTime = 0.3f;
    private List<PresentGoodsStruct> goods = [];

    public bool IsInitialized { get; private set; }

    public bool IsTodayBonus { get; private set; }

    public IEnumerator SetBonusObject(LoginBonusPresentStruct present, LoginBonusStruct bonus)
    {
        goods = present.PresentGoodsList?.ListData ?? [];
        var first = goods.FirstOrDefault();
        yield return iconImage.Load(first?.PicturePath);
        IsTodayBonus = present.LoginCount == bonus.LoginCount;
        ribbonImage.IsOn = present.IsSpecial;
        quantityText.Object.Active = first is not null;
        quantityText.SetTextParams(first?.Quantity);
        loginCountText.SetTextParams(present.LoginCount);
        if (present.LoginCount < bonus.LoginCount)
        {
            animator.Enabled = true;
            AnimationHelper.SkipAnimation(animator, stampAnimationName);
        }
        IsInitialized = true;
    }

    /// <summary>Ends when the player has seen what he got.</summary>
    public IEnumerator PlayStampAnimation()
    {
        animator.Enabled = true;
        yield return AnimationHelper.WaitEndPlayAnimation(animator, stampAnimationName);
        yield return Wait.Seconds(waitTime);
        if (goods.Count == 0) yield break;
        var isClosed = false;
        // However it goes: a pop-up that somebody else has closed must not hold the calendar.
        yield return ItemAcceptPopupView.Open(goods, new() { BodyTextId = "LoginBonus003", OnRemoved = () => isClosed = true });
        while (!isClosed) yield return null;
    }

    /// <summary>The moment in which the stamp meets the paper.</summary>
    private void OnStamped() => SoundHelper.PlaySeOneShot(this, (int)SeId.SeStamp);
}
