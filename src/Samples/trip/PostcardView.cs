using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Sample of a pop-up that can be open several times: each postcard opens over the previous one.</summary>
public sealed class PostcardView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>Distance of each postcard from the previous one, so that all of them remain visible.</summary>
    private static readonly Vector3 step = new(54, -34, 0);

    [FromScene] private List<Postcard> cards = [];
    [FromScene] private Transform? frame;
    [FromScene] private Image? picture;
    [FromScene] private StandardText? words;
    [FromScene] private StandardButton? next;
    private int number;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        number = viewLoadEvent.GetContext<Context>().Number;
        var card = cards[number];
        picture!.Sprite = card.Picture;
        (Popup.TitleText.Text, words!.Text) = (card.Title, card.Words);
        frame!.Position += step * (number - (cards.Count - 1) / 2f);
        next!.Interactable = number < cards.Count - 1;
        yield break;
    }

    private void OnNext() => ViewService.Instance.AddView(new Context { Number = number + 1 });

    public sealed class Context : TripContext
    {
        public int Number;
    }
}
