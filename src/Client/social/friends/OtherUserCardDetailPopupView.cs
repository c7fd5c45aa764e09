/*
 * Shows a card's picture, values and skills from a context that the caller has filled.
 * OnViewDidAdd takes over the context, writes the texts and colours, waits for the large framed
 * picture and only then gives the card scale a callback that loads the picture in other forms.
 * Both ways of loading go through LoadCard. IsShowCardSkill decides whether the pop-up covers the
 * card's own skill or only its leader skill.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows the details of another player's card. All strings in <see cref="Context"/> except the ids of card and character are text ids.
/// </summary>
public sealed class OtherUserCardDetailPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private CommonCharacterCard cardIcon = null!;
    [FromScene] private StandardText cardNameText = null!, totalPowerText = null!, rockText = null!, popsText = null!, balladeText = null!;
    [FromScene] private StandardText leaderText = null!, leaderSkillNameText = null!, leaderSkillDescriptionText = null!;
    [FromScene] private StandardText cardSkillNameText = null!, cardLevelText = null!, cardSkillDescriptionText = null!;

    /// <summary>The parts of the pop-up that describe the card's own skill. Hidden if <see cref="Context.IsShowCardSkill"/> is false.</summary>
    [FromScene] private SceneObject[] hideObjects = [];

    /// <summary>
    /// Frame of the card's title, in the idol's key colour. <see cref="ownColor"/> tints the graphics above it in her image colour.
    /// </summary>
    [FromScene] private Image titleFrameImage = null!;
    [FromScene] private IdolColor ownColor = null!;
    [FromScene] private IdolMenuCardScale cardScale = null!;
    private Context context = new();

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        SetSupporterDetail();
        // The wait goes through Timeouts.
        yield return Timeouts.WaitFor(LoadCard(CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.Frame, isSetNative: false));
        // Set after the first picture, so that a change of scale doesn't start a second load
        // during that wait. The callback reads the context's card id each time it is called.
        cardScale.SetCard(isShowOnly: true, (type, decoration, isSetNative) => LoadCard(type, decoration, isSetNative));
    }

    private void SetSupporterDetail()
    {
        titleFrameImage.Color = ColorHelper.GetColor(ColorHelper.GetCharacterKeyColor(context.CharacterId), 255);
        ownColor.Show(context.CharacterId);
        Popup.TitleText.SetTextId(context.HeaderTextId);
        cardNameText.SetTextId(context.CardName);
        // The sum of the three values, worked out here because the context has no field for it.
        // Values of 2400, 1200 and 1800 would show 5400.
        totalPowerText.SetTextParams(context.Rock + context.Pops + context.Ballade);
        rockText.SetTextParams(context.Rock);
        popsText.SetTextParams(context.Pops);
        balladeText.SetTextParams(context.Ballade);
        // The heading above the leader skill depends on whether the card's own skill is shown as
        // well.
        leaderText.SetTextId(context.IsShowCardSkill ? "IdolMenuCardDetail013" : "LiveSelectSupporter006");
        leaderSkillNameText.SetTextId(context.LeaderSkillName);
        leaderSkillDescriptionText.SetTextId(context.LeaderSkillDescription);
        foreach (var hidden in hideObjects) hidden.Active = context.IsShowCardSkill;
        // The remaining texts belong to the card's own skill. Without it they are left untouched,
        // and their context fields needn't be filled.
        if (!context.IsShowCardSkill) return;
        cardSkillNameText.SetTextId(context.CardSkillName);
        cardSkillDescriptionText.SetTextId(context.CardSkillDescription);
        cardLevelText.SetTextParams(context.CardSkillLevel);
    }

    /// <summary>
    /// Starts the load as a step of this view and returns that step, so that the caller can wait
    /// for it. The context must be set before the first call.
    /// </summary>
    private Step LoadCard(CommonCharacterCard.CardType cardType, CommonCharacterCard.CardDecorationType decorationType, bool isSetNative) =>
        StartStep(cardIcon.LoadCard(context.CardId, cardType, decorationType, isSetNative));

    public sealed class Context : TivaneViewContext
    {
        public string HeaderTextId = "";
        public string CharacterId = "";
        public string CardId = "";
        public string CardName = "";
        public string LeaderSkillName = "";
        public string LeaderSkillDescription = "";
        public string CardSkillName = "";
        public string CardSkillDescription = "";
        public int CardSkillLevel;
        public int Rock;
        public int Pops;
        public int Ballade;
        /// <summary>
        /// False unless set, so a context built by hand shows only the leader skill. Of and
        /// FillSample turn it on.
        /// </summary>
        public bool IsShowCardSkill;

        /// <summary>
        /// Copies the card's values into a new context, with the header text and the skill section
        /// already chosen. Numbers and texts that change in the card afterwards don't reach this
        /// context.
        /// </summary>
        public static Context Of(UserCardStruct card)
        {
            var context = new Context();
            context.Fill(card);
            return context;
        }

        /// <summary>
        /// Takes the first card of the list, which therefore must not be empty.
        /// </summary>
        public override IEnumerator FillSample() => APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => Fill(list.ListData[0]));

        private void Fill(UserCardStruct card)
        {
            (HeaderTextId, IsShowCardSkill) = ("Ranking015", true);
            (CharacterId, CardId, CardName) = (card.CharacterId, card.CardId, card.CardName);
            (LeaderSkillName, LeaderSkillDescription) = (card.LeaderSkillName, card.LeaderSkillDescription);
            (CardSkillName, CardSkillDescription, CardSkillLevel) = (card.CardSkillName, card.CardSkillDescription, card.SkillLevel);
            (Rock, Pops, Ballade) = (card.Rock, card.Pops, card.Ballade);
        }
    }
}
