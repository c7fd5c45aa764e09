using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A card that was drawn, among the others. A tap looks at it closely.</summary>
public sealed class GachaAcceptCardObject : Component
{
    private const string LandStateName = "Land";
    private const float SecondsBetween = 0.055f;

    /// <summary>Of each sound among several: they overlap.</summary>
    private const float ShareOfVolume = 0.6f;

    /// <summary>Semitones over the first sound; the scale is that of all rewards.</summary>
    private static readonly int[] steps = [0, 2, 4, 7, 9, 12, 14, 16, 19, 21];

    [FromScene] private Image cardImage = null!;

    /// <summary>On its back: while there is no picture, it says who she is.</summary>
    [FromScene] private StandardText nameText = null!;
    [FromScene] private SceneObject newObject = null!;

    /// <summary>Behind the rarest: by their stars, from <see cref="minGlowRarity"/> on.</summary>
    [FromScene] private SceneObject[] glows = [];
    [FromScene] private int minGlowRarity = 4;
    [FromScene] private Animator animator = null!;

    private readonly int minCardCount = 1;
    private UserCardBaseStruct cardStruct = new UserCardStruct();
    private List<UserCardBaseStruct> cardList = [];

    public bool IsInitialized { get; private set; }

    public string CardId => cardStruct.CardId;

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

    /// <summary>One close behind the other.</summary>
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
