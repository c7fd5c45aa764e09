using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A day in the calendar of a login bonus, with its reward. Past days are already stamped.</summary>
public sealed class LoginBonusObject : Component
{
    private readonly string stampAnimationName = "achievement_stamp";

    [FromScene] private Image iconImage = null!;
    [FromScene] private ImageToggle ribbonImage = null!;
    [FromScene] private StandardText quantityText = null!, loginCountText = null!;
    [FromScene] private Animator animator = null!;

    /// <summary>How long the stamp remains visible before the reward opens, in seconds.</summary>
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

    /// <summary>Stamps the day and shows its reward. The step ends when the player has closed the reward.</summary>
    public IEnumerator PlayStampAnimation()
    {
        animator.Enabled = true;
        yield return AnimationHelper.WaitEndPlayAnimation(animator, stampAnimationName);
        yield return Wait.Seconds(waitTime);
        if (goods.Count == 0) yield break;
        var isClosed = false;
        // OnRemoved is called no matter how the pop-up closes. With OnClose, which needs a tap by the player, the calendar could wait forever.
        yield return ItemAcceptPopupView.Open(goods, new() { BodyTextId = "LoginBonus003", OnRemoved = () => isClosed = true });
        while (!isClosed) yield return null;
    }

    /// <summary>Called by the stamp's animation when the stamp touches the paper.</summary>
    private void OnStamped() => SoundHelper.PlaySeOneShot(this, (int)SeId.SeStamp);
}
