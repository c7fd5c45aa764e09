using System.Collections;

namespace Tivane;

// Materials for training. One of two panels is visible: either the player's materials, or those that the selected squares cost.
public sealed partial class IdolMenuTrainingBoardView
{
    [FromScene] private Animator itemAreaAnim = null!;

    /// <summary>The panel with the price of the selected squares, and the panel with the materials that the player owns.</summary>
    [FromScene] private CanvasGroup needItem = null!, holdItem = null!;
    [FromScene] private Template needItemCell = null!, holdItemCell = null!;
    [FromScene] private SceneObject needItemRoot = null!, holdItemRoot = null!;
    [FromScene] private StandardText starCostText = null!, hintText = null!;

    /// <summary>Message that the squares before the enhancement must be opened first.</summary>
    [FromScene] private SceneObject cautionText = null!;

    /// <summary>The items that the selected squares cost.</summary>
    private List<TrainingBoardMaterialStruct> useItems = [];
    private Step? pricing;

    /// <summary>
    /// <c>isShowNeedItem</c>: the panel with the price is visible. <c>canUseStars</c>: the button for paying with stars, or for an enhancement, can
    /// be used as soon as the price is known.
    /// </summary>
    private bool isShowNeedItem, canUseStars;

    /// <summary>What the selected squares cost if the player pays with stars.</summary>
    private int sumStar;

    internal static List<TrainingBoardMaterialStruct> SumMaterialGroup(IEnumerable<TrainingBoardMaterialGroupStruct> allMaterialList) =>
    [
        .. allMaterialList.SelectMany(static group => group.Materials).GroupBy(static material => material.MaterialId)
            .Select(static same => new TrainingBoardMaterialStruct
            {
                MaterialType = same.First().MaterialType,
                MaterialId = same.Key,
                NeedQuantity = same.Sum(static material => material.NeedQuantity),
            }),
    ];

    internal static int GetMaterialHoldQuantity(TrainingBoardMaterialStruct material, UserCardList cards, UserItemList items, UserMoneyStruct money) =>
        material.MaterialType switch
        {
            TrainingBoardMaterialType.Card => cards.ListData.Count(card => card.StageCardId == material.MaterialId),
            TrainingBoardMaterialType.Stone => money.FreeStone + money.PaidStone,
            TrainingBoardMaterialType.Item => items.ListData.Find(item => item.ItemId == material.MaterialId)?.Quantity ?? 0,
            _ => 0,
        };

    private static void SetTouchable(CanvasGroup panel, bool isTouchable) => panel.BlocksTouches = panel.Interactable = isTouchable;

    /// <summary>
    /// Shows what the selected squares cost. A new tap replaces the selection. The buttons to pay are disabled until the price is known.
    /// </summary>
    private IEnumerator ShowNeedItem(TrainingBoardNodeStruct node, List<IdolMenuTrainingBoardSquare> openList)
    {
        targetNode = node;
        SetPlusTextParam(openList);
        SetNeedItemList(openList);
        if (isShowNeedItem) yield break;
        isShowNeedItem = true;
        yield return SwitchPanel(holdItem, needItem, IdolMenuHelper.GetNeedItemInAnimation(), IdolMenuHelper.GetNeedItemrepeatAnimation());
    }

    private IEnumerator ShowHoldItem()
    {
        HidePlusParams();
        idolMenuTrainingBoardManager.ShowPriceLight([]);
        hintText.SetTextId(idolMenuTrainingBoardManager.IsComplete ? "IdolMenuTrainingBoard017" : "IdolMenuTrainingBoard010");
        APIHelper.SendOrFindCache("item/collect", new UserItemList(), OnSetHoldItems);
        if (!isShowNeedItem) yield break;
        isShowNeedItem = false;
        characterIcon.Object.Active = true;
        enhanceCharacterIcon.Active = false;
        yield return SwitchPanel(needItem, holdItem, IdolMenuHelper.GetHoldItemInAnimation(), IdolMenuHelper.GetHoldItemRepeatAnimation());
    }

    private IEnumerator SwitchPanel(CanvasGroup from, CanvasGroup to, string arrival, string rest)
    {
        using var input = InputService.Instance.ScopeLock();
        SetTouchable(from, false);
        yield return AnimationHelper.WaitEndPlayAnimation(itemAreaAnim, arrival);
        itemAreaAnim.Play(rest);
        SetTouchable(to, true);
    }

    private void OnSetHoldItems(UserItemList items)
    {
        OnClearObject(holdItemRoot);
        foreach (var item in items.ListData)
            if (trainingBoardStruct.ItemIds.Contains(int.Parse(item.ItemId))) holdItemCell.Create<IdolMenuItemData>(holdItemRoot).OnSetItem(item);
    }

    private void OnClearObject(SceneObject clearRoot)
    {
        foreach (var child in clearRoot.Children.ToArray())
            if (child != cautionText) child.Destroy();
    }

    private void SetNeedItemList(List<IdolMenuTrainingBoardSquare> openList)
    {
        pricing?.Stop();
        releseButton.Interactable = starReleseButton.Interactable = false;
        OnClearObject(needItemRoot);
        useItems = [];
        sumStar = 0;
        idolMenuTrainingBoardManager.ShowPriceLight([]);
        // An enhancement can't be opened together with other squares. Only its own price is shown, and the buttons stay disabled.
        if (openList.Count > 1 && openList.Find(static square => square.BoardNode.NodeType == TrainingBoardNodeType.Enhance) is { } enhancement)
        {
            foreach (var material in enhancement.BoardNode.MaterialGroups.SelectMany(static group => group.Materials))
                SetNeedItem(material, material.PosessionQuantity);
            cautionText.SiblingIndex = int.MaxValue;
            idolMenuTrainingBoardManager.ShowPriceLight(openList);
        }
        else pricing = StartStep(OnSetMaterialList([.. openList.SelectMany(static square => square.BoardNode.MaterialGroups)]));
    }

    private IEnumerator OnSetMaterialList(List<TrainingBoardMaterialGroupStruct> allMaterialList)
    {
        var (items, cards, money) = (new UserItemList(), new UserCardList(), new UserMoneyStruct());
        yield return APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("item/collect", items, list => items = list),
            APIHelper.SendOrFindCacheAsync("card/collect", cards, list => cards = list),
            APIHelper.SendOrFindCacheAsync("user/usermoney", money, found => money = found));
        var isCovered = true;
        foreach (var material in SumMaterialGroup(allMaterialList))
        {
            var held = GetMaterialHoldQuantity(material, cards, items, money);
            SetNeedItem(material, held);
            // If only stars are missing, the player can still pay with items. The pop-up that asks for the stars says how many are missing.
            isCovered &= held >= material.NeedQuantity || material.MaterialType == TrainingBoardMaterialType.Stone;
        }
        releseButton.Interactable = isCovered;
        starReleseButton.Interactable = canUseStars;
        idolMenuTrainingBoardManager.ShowPriceLight(openSquares);
    }

    /// <summary>Adds a cell for a required material. The card that is being trained is not counted as one of its own copies.</summary>
    private void SetNeedItem(TrainingBoardMaterialStruct material, int holdCount)
    {
        if (material.MaterialType == TrainingBoardMaterialType.Stone)
        {
            sumStar += material.NeedQuantity;
            starCostText.SetTextParams(sumStar);
            return;
        }
        needItemCell.Create<IdolMenuItemData>(needItemRoot)
            .OnSetItem(material, true, material.MaterialType == TrainingBoardMaterialType.Card && holdCount > 0 ? holdCount - 1 : holdCount);
        useItems.Add(material);
    }
}
