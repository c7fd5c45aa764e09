/*
 * Fills a pop-up from the supporter in its context and can send that player a friend request.
 * OnViewDidLoad takes over the context, sets the texts and then loads the card picture. OnDecide
 * starts the request as a step; its result closes this pop-up and leads to OpenRequestAfterPopup,
 * which builds the message from FriendTexts.Complete. The context's OnClose runs either when this
 * pop-up is closed without a request or from the button of that message.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the player whose card has supported the live, and offers to send them a friend request.</summary>
public sealed class LiveResultFriendRequestPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private Image iconImage = null!;
    [FromScene] private StandardText friendNameText = null!, rankText = null!, totalText = null!, skillNameText = null!, skillDescriptionText = null!,
        commentText = null!;
    /// <summary>
    /// Stays in use if the view is loaded without a context of this type, so the methods below need
    /// no null check.
    /// </summary>
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        // The texts come first so that they don't have to wait for the picture.
        UpdateText();
        yield return iconImage.Load(PathHelper.SmallCardIconPath(context.SupporterStruct.CardId));
    }

    protected override void OnClose() => Close(context.OnClose);

    private void OnDecide() => StartStep(SendFrinedRequest());

    private void UpdateText()
    {
        var supporter = context.SupporterStruct;
        friendNameText.Text = supporter.Nickname;
        commentText.Text = supporter.Comment;
        rankText.SetTextParams(supporter.Rank);
        // The total isn't stored but added up here: the sample's 2400, 1200 and 1800 give 5400.
        totalText.SetTextParams(supporter.Rock + supporter.Pops + supporter.Ballade);
        skillNameText.TextId = supporter.LeaderSkillName;
        skillDescriptionText.TextId = supporter.LeaderSkillDescription;
    }

    private IEnumerator SendFrinedRequest()
    {
        // This pop-up closes before its result is shown. Context.OnClose is called only after the player has closed that result.
        yield return FriendManager.Send("friend/send-request-from-live-result", new SendFriendRequestStruct(context.SupporterStruct.PlayerId),
            FriendManager.Type.Apply, result => Close(() => OpenRequestAfterPopup(result)));
    }

    /// <param name="result">Null if the server has refused the request for a reason that has nothing to do with friendships.</param>
    private void OpenRequestAfterPopup(FriendManager.Type? result)
    {
        var name = context.SupporterStruct.Nickname;
        // A result that has no entry in FriendTexts.Complete would throw here, so a new result
        // needs its texts there too.
        var (title, message) = result is { } known ? FriendTexts.Complete[known] : ("Friend014", "Friend063");
        // Decides whether the red first line gets the name. For UnknownPlayer, for example, that
        // line gets an empty parameter, while the message below it still receives the name.
        var isNamed = result is null or FriendManager.Type.Apply or FriendManager.Type.Approve or FriendManager.Type.OwnLimitReached
            or FriendManager.Type.OtherApprovalLimitReached;
        ViewService.Instance.AddView(new CommonConfirmView.CustomConfirmContext
        {
            isDisplayBackground = true,
            TitleTextId = title,
            BodyTextContexts = [new() { Font = FontColor.Red, TextId = "Friend000", TextParameters = [isNamed ? name : ""], IsPlain = true },
                new() { Font = FontColor.DarkGray, TextId = message, TextParameters = [name], IsPlain = true }],
            ButtonContexts = [new() { Color = CommonConfirmView.ButtonColor.Yellow, TextId = "Popup004", OnClick = context.OnClose }],
        });
    }

    public sealed class Context : TivaneViewContext
    {
        public LiveResultSupporterStruct SupporterStruct = new();
        public Action? OnClose;

        public override IEnumerator FillSample()
        {
            SupporterStruct = new()
            {
                PlayerId = "700000002",
                Rank = 98,
                CardId = "100902",
                Nickname = "NightOwl",
                Comment = "Awake since last spring.",
                Rock = 2400,
                Pops = 1200,
                Ballade = 1800,
                LeaderSkillName = "LeaderSkillName1",
                LeaderSkillDescription = "LeaderSkillDescription1",
            };
            yield break;
        }
    }
}
