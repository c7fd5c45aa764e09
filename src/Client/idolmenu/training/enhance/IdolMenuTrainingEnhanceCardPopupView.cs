using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the player choose the copies that an enhancement takes.</summary>
public sealed class IdolMenuTrainingEnhanceCardPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private CardPicker picker = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        yield return picker.LoadCopies(context.SelectCard!, context.NeedCardCount);
    }

    private void OnDecide()
    {
        var cards = picker.Picked;
        ViewService.Instance.AddView(new IdolMenuTrainingEnhanceConfirmPopupView.Context
        {
            Cards = cards,
            StartEnhance = () =>
            {
                context.StartEnhance?.Invoke(cards);
                Close();
            },
        });
    }

    public sealed class Context : TivaneViewContext
    {
        public int NeedCardCount;

        /// <summary>The card that is to be enhanced.</summary>
        public UserCardBaseStruct? SelectCard;

        /// <summary>Gets the chosen copies while both pop-ups close.</summary>
        public Action<List<UserCardBaseStruct>>? StartEnhance;

        public override IEnumerator FillSample()
        {
            NeedCardCount = 2;
            yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => SelectCard = cards.ListData[^1]);
        }
    }
}
