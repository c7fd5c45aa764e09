using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows how often other players have chosen the player's favourite card as support, and how many friend points the player got for it.
/// </summary>
public sealed class FriendSupportPopupView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>Name of the motion in which the idol's figure sings.</summary>
    private const string singing = "221020501";

    [FromScene] private StandardText supportCountText = null!, getFriendPointText = null!;

    /// <summary>The total number of the player's friend points.</summary>
    [FromScene] private StandardText friendPointText = null!;

    /// <summary>Small figure of the player's favourite idol, who sings in this pop-up.</summary>
    [FromScene] private MiniCharacter favorite = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        supportCountText.SetTextParams(context.SupportCount);
        friendPointText.SetTextParams(UserService.Instance.StructCache.Get<UserMoneyStruct>()?.FriendPoint ?? 0);
        getFriendPointText.SetTextParams(context.GetFrinedPoint);
        StartStep(Sing());
        yield break;
    }

    private IEnumerator Sing()
    {
        string? dressId = null;
        yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(),
            list => dressId = list.ListData.Find(static card => card.UserCardId == UserService.Instance.StructCache.Get<UserStruct>()?.UserCardId)?.DressId);
        if (dressId is null) yield break;
        yield return favorite.SetLoadCharacterAsset(dressId, false);
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, MiniCharacterHelper.HomeMotion, favorite.SetLoadedCharacterController);
        yield return favorite.SetLoadCharacterItem("Microphone", AttachPoint.LeftHand, false);
        favorite.PlayMotion(singing);
        yield return favorite.SetLoadCharacterParticle("Notes", AttachPoint.Body, false);
    }

    public sealed class Context : TivaneViewContext
    {
        public int SupportCount;
        public int GetFrinedPoint;

        public override IEnumerator FillSample()
        {
            (SupportCount, GetFrinedPoint) = (3, 300);
            yield break;
        }
    }
}
