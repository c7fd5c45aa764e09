using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>How often friends have asked for the player's idols, and what this has brought him.</summary>
public sealed class FriendSupportPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText supportCountText = null!, getFriendPointText = null!;

    /// <summary>All that he has now.</summary>
    [FromScene] private StandardText friendPointText = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        supportCountText.SetTextParams(context.SupportCount);
        friendPointText.SetTextParams(UserService.Instance.StructCache.Get<UserMoneyStruct>()?.FriendPoint ?? 0);
        getFriendPointText.SetTextParams(context.GetFrinedPoint);
        yield break;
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
