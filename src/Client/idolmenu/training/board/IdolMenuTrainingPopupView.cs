using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows what opening the selected squares costs, in items or in stars, and asks the player to confirm.</summary>
public sealed class IdolMenuTrainingPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText useStarText = null!, openSquareText = null!, holdStarCount = null!, needStarCount = null!;
    [FromScene] private StandardText payStarBeforeCount = null!, payStarAfterCount = null!, freeStarBeforeCount = null!, freeStarAfterCount = null!;
    [FromScene] private Template itemCell = null!;
    [FromScene] private SceneObject itemRoot = null!, goodsArea = null!, starArea = null!;
    private BaseContext context = new UseMaterialContext();
    private StarCost? deficit;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<BaseContext>() ?? context;
        starArea.Active = context is UseStarContext;
        goodsArea.Active = !starArea.Active;
        if (context is UseStarContext stars) yield return GlobalMenuService.Instance.Header!.GetMoneyStruct(money => OnSetStar(stars, money));
        else if (context is UseMaterialContext { UseMaterial: var materials })
            yield return APIHelper.SendOrFindCacheAsync("item/collect", new UserItemList(), items => OnSetUseItems(materials, items));
    }

    private void OnSetStar(UseStarContext stars, UserMoneyStruct money)
    {
        var cost = new StarCost(stars.UseStar, money.PaidStone, money.FreeStone);
        if (!cost.IsCovered) deficit = cost;
        useStarText.SetTextParams(stars.UseStar);
        openSquareText.SetTextParams(stars.OpenSquare);
        holdStarCount.SetTextParams(cost.Held);
        needStarCount.SetTextParams(cost.Need);
        payStarBeforeCount.SetTextParams(cost.Paid);
        payStarAfterCount.SetTextParams(cost.PaidAfter);
        freeStarBeforeCount.SetTextParams(cost.Free);
        freeStarAfterCount.SetTextParams(cost.FreeAfter);
    }

    private void OnSetUseItems(List<TrainingBoardMaterialStruct> materials, UserItemList items)
    {
        foreach (var material in materials)
            itemCell.Create<IdolMenuItemData>(itemRoot)
                .OnSetItem(material, true, items.ListData.Find(item => item.ItemId == material.MaterialId)?.Quantity ?? 0);
    }

    /// <summary>
    /// Pays for the selected training squares. If the player owns too few stars, a pop-up says how many are missing, and the squares stay selected.
    /// </summary>
    private void OnYes() => Close(deficit is null ? context.OnYes : () => ViewService.Instance.AddView(StoneShortageConfirmationPopupView.Context.Of(deficit)));

    private void OnNo() => Close(context.OnNo);

    public class BaseContext : TivaneViewContext
    {
        public Action? OnYes, OnNo;
    }

    public sealed class UseMaterialContext : BaseContext
    {
        /// <summary>The required materials. Each item is listed once, with its total quantity.</summary>
        public List<TrainingBoardMaterialStruct> UseMaterial = [];

        public override IEnumerator FillSample()
        {
            UseMaterial = [new() { MaterialType = TrainingBoardMaterialType.Item, MaterialId = "8", NeedQuantity = 3 },
                new() { MaterialType = TrainingBoardMaterialType.Item, MaterialId = "105", NeedQuantity = 1500 }];
            yield break;
        }
    }

    public sealed class UseStarContext : BaseContext
    {
        public int UseStar;

        /// <summary>Number of training squares that open when the player pays the stars.</summary>
        public int OpenSquare;

        public override IEnumerator FillSample()
        {
            (UseStar, OpenSquare) = (15, 3);
            yield break;
        }
    }
}
