using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A card on the result screen of a draw. A tap opens the card's details.</summary>
public sealed class GachaAcceptCardObject : Component
{
    private const string LandStateName = "Land";
    private const float SecondsBetween = 0.055f;

    /// <summary>Factor for the volume of each card's sound if there are several cards, because their sounds overlap.</summary>
    private const float ShareOfVolume = 0.6f;

    /// <summary>
    /// Pitch of the cards' sounds, in semitones above the first one; sound players take hundredths of that. The pop-up for received items uses the
    /// same scale.
    /// </summary>
    private static readonly int[] steps = [0, 2, 4, 7, 9, 12, 14, 16, 19, 21];

    [FromScene] private Image cardImage = null!;

    /// <summary>Name of the card, on the placeholder that is visible while the card's picture is missing.</summary>
    [FromScene] private StandardText nameText = null!;
    [FromScene] private SceneObject newObject = null!;

    /// <summary>
    /// Glow effects behind rare cards: the first for cards with <see cref="minGlowRarity"/> stars, each further one for one star more.
    /// </summary>
    [FromScene] private SceneObject[] glows = [];
    [FromScene] private int minGlowRarity = 4;
    [FromScene] private Animator animator = null!;

    private readonly int minCardCount = 1;
    private UserCardBaseStruct cardStruct = new UserCardStruct();
    private List<UserCardBaseStruct> cardList = [];

    public bool IsInitialized { get; private set; }

    public string CardId => cardStruct.CardId;

    /// <param name="cardStruct">The same card as a record for owned cards, which the screen with the card's details needs.</param>
    /// <param name="cardList">All cards of the draw, through which the player can page on that screen.</param>
    public IEnumerator SetAcceptCard(GachaCardStruct card, UserCardBaseStruct cardStruct, List<UserCardBaseStruct> cardList)
    {
        (this.cardStruct, this.cardList) = (cardStruct, cardList);
        var glow = GachaHelper.GetRarity(cardStruct.RarityId) - minGlowRarity;
        for (var i = 0; i < glows.Length; i++) glows[i].Active = i == glow;
        newObject.Active = card.IsNew;
        nameText.SetTextId(cardStruct.CardName);
        yield return cardImage.Load(PathHelper.MiddleCardIconPath(cardStruct.CardId));
        IsInitialized = true;
    }

    /// <summary>Plays the entry animations and sounds of the cards, each starting shortly after the one before.</summary>
    public static IEnumerator Land(IReadOnlyList<GachaAcceptCardObject> cards)
    {
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].animator.Play(LandStateName, 0, 0);
            var sound = SoundHelper.PlaySeOneShot(cards[i], (int)SeId.SeReceive);
            sound.Pitch = steps[i % steps.Length] * 100;
            if (cards.Count > 1) sound.Volume *= ShareOfVolume;
            yield return Wait.Seconds(SecondsBetween);
        }
        yield return Wait.Until(() => cards.All(static card => card.animator.NormalizedTime() >= 1));
    }

    private void OnClickCard() =>
        ViewService.Instance.AddView(new IdolMenuCardDetailView.Context
        {
            Cards = cardList,
            DetailCard = cardStruct,
            ShowArrow = cardList.Count > minCardCount,
            IsShowOnly = true,
        });
}
