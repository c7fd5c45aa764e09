/*
 * Fills the pop-up from the reward in its context, in sequence: the player's nickname from the
 * cache or the server, then the picture, then the texts. The hidden parts appear last, and closing
 * hands the opener's callback to the base class.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the prize that the player receives because their letter was read in a radio show.</summary>
public sealed class RadioAdoptionRewardPopupView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>Parts of the pop-up that are hidden until all data is loaded.</summary>
    [FromScene] private SceneObject[] roots = [];
    [FromScene] private Image rewardIcon = null!;
    [FromScene] private StandardText quantity = null!, nickname = null!, rewardName = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        var reward = context.Reward;
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/userStruct", new UserStruct(), user => nickname.SetTextParams(user.Nickname));
        yield return rewardIcon.Load(reward.PicturePath);
        rewardName.SetTextParams(reward.Quantity, LanguageService.Instance.Text(reward.Name));
        quantity.SetTextParams(reward.Quantity);
        // The separate number is shown only for items. For other types the amount appears only
        // through the name text, which receives it as its first parameter.
        quantity.Object.Parent!.Active = reward.Type == PresentType.Item;
        foreach (var root in roots) root.Active = true;
    }

    /// <summary>
    /// For the show's screen, the callback is what leads back to the radio's main screen.
    /// </summary>
    protected override void OnClose() => Close(context.OnClose);

    private void OnClickCloseButton() => OnClose();

    public sealed class Context : TivaneViewContext
    {
        public PresentGoodsStruct Reward = new();
        public Action? OnClose;

        public override IEnumerator FillSample()
        {
            Reward = PresentGoodsList.Sample.ListData[0];
            yield break;
        }
    }
}
