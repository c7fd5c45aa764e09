using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player to confirm a friend request, and shows the favourite card of the player who would get it.</summary>
public sealed class FriendApplyConfirmPopup : CommonConfirmView
{
    [FromScene] private Image cardImage = null!;

    public override IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return base.OnViewDidLoad(viewLoadEvent);
        if (viewLoadEvent.GetContext<Context>() is { CardId.Length: > 0 } context) yield return cardImage.Load(PathHelper.SmallCardIconPath(context.CardId));
    }

    public sealed class Context : CustomConfirmContext
    {
        public string CardId = "";

        public override IEnumerator FillSample()
        {
            yield return base.FillSample();
            (CardId, TitleTextId) = ("100902", "Friend012");
            BodyTextContexts = [new() { Font = FontColor.DarkGray, TextId = "Friend013", TextParameters = ["NightOwl"] }];
        }
    }
}
