using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows how many of the player's stars are bought and how many are free.</summary>
public sealed class ShopStarInformationView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText payStar = null!, freeStar = null!, totalStar = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var money = UserService.Instance.StructCache.Get<UserMoneyStruct>() ?? new();
        payStar.SetTextParams(money.PaidStone);
        freeStar.SetTextParams(money.FreeStone);
        totalStar.SetTextParams(money.PaidStone + money.FreeStone);
        yield break;
    }

    public sealed class Context : TivaneViewContext;
}
