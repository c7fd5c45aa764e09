using System.Collections;
using System.Globalization;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player how many of the goods they want to buy with medals.</summary>
public sealed class ShopGoldExchangeConfirmView : FramedPopupView, IViewDidLoadHandler
{
    private const int LargeStep = 10;

    [FromScene] private Image itemIcon = null!;
    [FromScene] private StandardText itemName = null!, description = null!;

    /// <summary>The chosen quantity, a slash, and the largest quantity allowed, such as "2 / 3".</summary>
    [FromScene] private StandardText quantityText = null!, slash = null!, limitText = null!;

    /// <summary>Position of <see cref="quantityText"/> when there is no limit, because the slash and the limit are hidden then.</summary>
    [FromScene] private Vector2 unlimitedQuantityPos;

    /// <summary>The number of the player's medals, and the total price.</summary>
    [FromScene] private StandardText holdCountText = null!, needCountText = null!;
    [FromScene] private StandardButton minus10Button = null!, minusButton = null!, plusButton = null!, plus10Button = null!;
    [FromScene] private APIReceiveHandler apiHandler = null!;

    /// <summary>Whether the plus and minus buttons repeat while they are held.</summary>
    [FromScene] private bool useLongPress;

    /// <summary>The largest quantity that can be bought at once, and the largest number of the player's medals that is shown.</summary>
    [FromScene] private int itemQuantityDisplayMax = 99999, medalQuantityDisplayMax = 99999;
    private int medalQuantity;
    private int itemQuantity = 1;
    private Context context = new();

    private MedalShopGoodsStruct Item => context.Item!;

    private bool IsLimited => Item.DailyBoughtLimit != 0 || Item.BoughtLimit != 0;

    /// <summary>How many more the player may buy under the daily and the total limit. <see cref="int.MaxValue"/> if there is no limit.</summary>
    private int Left =>
        Math.Min(Item.DailyBoughtLimit != 0 ? Item.DailyBoughtLimit - Item.TodayBoughtQuantity : int.MaxValue,
            Item.BoughtLimit != 0 ? Item.BoughtLimit - Item.BoughtQuantity : int.MaxValue);

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        apiHandler.AddReceiver(new APIReceiver<MedalShopGoodsList> { OnReceive = list => context.UpdateItemAction?.Invoke(list) });
        medalQuantity = UserService.Instance.StructCache.Get<UserMoneyStruct>()?.Medal ?? 0;
        itemName.SetTextId(Item.Name);
        description.SetTextId(Item.Description);
        itemIcon.Load(Item.PicturePath);
        SetLimit();
        SetQuanaity();
        foreach (var (button, step) in new[] { (minus10Button, -LargeStep), (minusButton, -1), (plusButton, 1), (plus10Button, LargeStep) })
            if (useLongPress) button.Object.Add<ObservableLongPointerDownTrigger>().OnLongPointerDown.Add(() => Change(step));
            else button.OnClick.Add(() => Change(step));
        yield break;
    }

    private void SetLimit()
    {
        slash.Object.Active = limitText.Object.Active = IsLimited;
        if (IsLimited) limitText.SetTextParams(Left);
        else quantityText.Transform.Position = new(unlimitedQuantityPos, 0);
    }

    /// <summary>Changes the chosen quantity by <paramref name="step"/>, or as far as the player's medals and the limits allow.</summary>
    private void Change(int step)
    {
        if (step < 0) itemQuantity = Math.Max(1, itemQuantity + step);
        for (; step > 0 && CheckAvailablePlus(); step--) itemQuantity++;
        SetQuanaity();
    }

    private bool CheckAvailablePlus() => (itemQuantity + 1L) * Item.Price <= medalQuantity && itemQuantity < Math.Min(Left, itemQuantityDisplayMax);

    private void SetQuanaity()
    {
        holdCountText.SetTextParams(Math.Min(medalQuantity, medalQuantityDisplayMax));
        needCountText.SetTextParams(itemQuantity * Item.Price);
        quantityText.SetTextParams(itemQuantity);
        minus10Button.Interactable = minusButton.Interactable = itemQuantity > 1;
        plusButton.Interactable = plus10Button.Interactable = CheckAvailablePlus();
    }

    /// <summary>Buys the goods. Called by the button that confirms the purchase: the scene file binds this method.</summary>
    private void OnClickYesButton()
    {
        // If the player can't own that many of the items, CheckCapacity shows a message. This pop-up stays open, so that they can choose a smaller
        // quantity.
        if (Item.ShopPresentGoodsList.CheckCapacity(itemQuantity))
            APIService.Instance.Send("medalshop/buy", new MedalShopGoodsBuyStruct { MedalShopGoodsId = Item.MedalShopGoodsId, Quantity = itemQuantity },
                reply => Close(() => ShowOutcome(reply.StatusCode)));
    }

    private void ShowOutcome(StatusCode status)
    {
        // MedalShop007 says that the goods are no longer sold, MedalShop008 that the player has too few medals. MedalShop009 says that their card
        // list is full, and asks whether they want to trade in cards for medals. Popup012 is a title that suits all messages.
        TivaneViewContext? outcome = status switch
        {
            StatusCode.OK => new ShopGoldExchangeCompleteView.Context
            {
                ImageType = Item.ImageType,
                Image = Item.Image,
                Quantity = itemQuantity.ToString(CultureInfo.InvariantCulture),
            },
            StatusCode.MedalShopExpired =>
                new CommonConfirmView.YesContext { TitleTextId = "Popup012", BodyTextId = "MedalShop007", isDisplayBackground = true },
            StatusCode.NotEnoughMedal => new CommonConfirmView.YesContext { TitleTextId = "Popup012", BodyTextId = "MedalShop008", isDisplayBackground = true },
            StatusCode.UserCardOverLimit => new CommonConfirmView.YesNoContext
            {
                TitleTextId = "Popup012",
                BodyTextId = "MedalShop009",
                BodyTextParameters = [itemQuantity],
                isDisplayBackground = true,
                OnYes = MoveToRetirementView,
            },
            _ => null,
        };
        if (outcome is not null) ViewService.Instance.AddView(outcome);
    }

    /// <summary>
    /// Opens the card list with the pop-up in which the player trades in cards for medals. The code also calls this trade retirement or withdrawal of
    /// cards.
    /// </summary>
    private static void MoveToRetirementView() => ViewService.Instance.ChangeView(new IdolMenuCardListView.Context { IsWithdrawal = true });

    public sealed class Context : TivaneViewContext
    {
        public MedalShopGoodsStruct? Item;

        /// <summary>Called with the updated goods after a purchase.</summary>
        public Action<MedalShopGoodsList>? UpdateItemAction;

        /// <summary>Fills in sample goods. Only called when a developer or a test opens this view by its name.</summary>
        public override IEnumerator FillSample()
        {
            Item ??= new()
            {
                Name = "ItemName10",
                Description = "ItemDescription10",
                ImageType = ImageType.Item,
                Image = "10",
                Price = 4,
                DailyBoughtLimit = 3,
            };
            yield break;
        }
    }
}
