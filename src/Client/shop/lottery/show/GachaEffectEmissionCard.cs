using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Second part of the draw animation: reveals the drawn cards one by one, each with a small figure of the idol. Before a card of the highest rarity
/// appears, the idol's voice line is played.
/// </summary>
public sealed class GachaEffectEmissionCard : Component
{
    private readonly List<EmissionCard> emissionCardList = [];

    /// <summary>Animators of the card itself, its stars, the light behind it, and the idol's words before a card of the highest rarity.</summary>
    [FromScene] private Animator cardAnimator = null!, cardRarityAnimator = null!, backFrameAnimator = null!, highRarityAnimator = null!;
    [FromScene] private StandardText highRarityText = null!;

    /// <summary>Tints the glow behind the idol's words in her image colour, as a hint who is on the card.</summary>
    [FromScene] private IdolColor highRarityColor = null!;
    [FromScene] private Template miniCharacterObject = null!;
    [FromScene] private Transform miniCharacterGroup = null!;
    [FromScene] private ImageSelector nameImage = null!, attributeImage = null!;
    [FromScene] private Image cardImage = null!;

    /// <summary>Frame of the card, selected by the number of stars.</summary>
    [FromScene] private ImageSelector rimImage = null!;
    [FromScene] private SceneObject[] starObjects = [];
    [FromScene] private StandardButton touchArea = null!;
    [FromScene] private SceneObject newIcon = null!;
    [FromScene] private int maxRarity = 5;
    [FromScene] private string cardInAnimationName = "GetCardInformationIn", cardOutAnimationName = "GetCardInformationOut";
    [FromScene] private string cardEffectOutAnimationName = "CardEffectOut", highRairityEffectAnimationName = "LinesEffect";

    private int nowIndex;

    /// <summary>
    /// <c>isAnimation</c>: a card is being revealed, and a tap skips that. <c>isMotion</c>: the idol's figure has started to cheer. <c>isNext</c>:
    /// the player has tapped to see the next card. <c>isHighRarityAnimation</c>: the idol speaks before her card appears, and taps are ignored.
    /// </summary>
    private bool isAnimation, isMotion, isNext, isHighRarityAnimation;
    private Step? cardInStep;
    private SoundUlvoVoicePlayer? voice;

    public void SetEmissionCards(GachaCardList cards) => emissionCardList.AddRange(
        cards.ListData.Select(card => new EmissionCard(miniCharacterObject.Create<MiniCharacter>(miniCharacterGroup.Object), card)));

    /// <summary>
    /// Returns steps that load the figures and pictures which are still missing. New figures are visible until <see cref="HideCharacters"/> is
    /// called.
    /// </summary>
    public IEnumerable<IEnumerator> LoadMissing() =>
    [
        .. emissionCardList.Where(static card => card.miniCharacter.Character is null).Select(LoadCharacter),
        .. emissionCardList.Where(static card => card.sprite is null).Select(LoadPicture),
    ];

    public void HideCharacters()
    {
        foreach (var card in emissionCardList) card.miniCharacter.Object.Active = false;
    }

    /// <summary>Reveals the cards one by one, at most <paramref name="gachaCount"/>. After each, the player has to tap.</summary>
    public IEnumerator PlayCardsAnimation(int gachaCount, Action? onEndAction)
    {
        touchArea.OnClick.Add(OnClickTouchArea);
        for (var i = 0; i < Math.Min(gachaCount, emissionCardList.Count); i++)
        {
            nowIndex = i;
            isNext = false;
            yield return PlayCardAnimation(i);
        }
        onEndAction?.Invoke();
    }

    public void StopVoice()
    {
        if (voice.Exists()) voice.Stop();
    }

    private static int RarityOf(EmissionCard card) => GachaHelper.GetRarity(card.cardStruct.Card.RarityId);

    private IEnumerator LoadCharacter(EmissionCard card)
    {
        var (character, dressId) = (card.miniCharacter, card.cardStruct.Card.DressId);
        yield return character.SetLoadCharacterAsset(dressId, false);
        character.Object.Transform.Scale = miniCharacterGroup.Scale * ScreenHelper.CanvasSpriteScale;
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, MiniCharacterHelper.LiveMotion, character.SetLoadedCharacterController);
    }

    private IEnumerator LoadPicture(EmissionCard card) =>
        AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(PathHelper.LargeNoFrameCardIconPath(card.cardStruct.Card.CardId), sprite =>
        {
            card.sprite = sprite;
            // If loading took long, the card is already on the screen, and the picture has to be added there.
            if (emissionCardList[nowIndex] == card) ShowPicture(card);
        });

    private IEnumerator PlayCardAnimation(int index)
    {
        HideCharacters();
        newIcon.Active = false;
        if (RarityOf(emissionCardList[nowIndex]) == maxRarity)
        {
            isHighRarityAnimation = true;
            yield return PlayHighRarityAnimation(index);
        }
        isHighRarityAnimation = isMotion = false;
        cardInStep = StartStep(PlayCardInAnimation(index));
        yield return Wait.Until(() => isNext);
        yield return PlayCardOutAnimation();
        cardInStep?.Stop();
        cardInStep = null;
    }

    /// <summary>Shows the idol's words on a dark screen and plays her voice, before her card of the highest rarity appears.</summary>
    private IEnumerator PlayHighRarityAnimation(int index)
    {
        var card = emissionCardList[index].cardStruct;
        var character = int.Parse(card.Card.CharacterId, CultureInfo.InvariantCulture);
        highRarityText.SetTextId(card.Text);
        highRarityColor.Show(character);
        highRarityAnimator.Object.Active = true;
        voice = CharacterVoiceService.Instance.Play(card.VoiceId, character);
        yield return AnimationHelper.WaitEndAnimation(highRarityAnimator, highRairityEffectAnimationName);
        highRarityAnimator.Object.Active = false;
    }

    private IEnumerator PlayCardInAnimation(int index)
    {
        isAnimation = true;
        ShowCard(index);
        newIcon.Active = emissionCardList[index].cardStruct.IsNew;
        var stars = $"{RarityOf(emissionCardList[index])}";
        backFrameAnimator.Play(stars, 0, 0);
        cardAnimator.Play(cardInAnimationName, 0, 0);
        // The card's entry animation activates the object with the stars.
        yield return Wait.Until(() => cardRarityAnimator.Object.IsActive);
        cardRarityAnimator.Play(stars, 0, 0);
        yield return AnimationHelper.WaitEndAnimation(cardAnimator, cardInAnimationName);
        PlayMiniCharacterMotion(index);
        yield return AnimationHelper.WaitEndAnimation(cardRarityAnimator, stars);
        isAnimation = false;
    }

    private void ShowCard(int index)
    {
        var card = emissionCardList[index];
        ShowPicture(card);
        nameImage.SelectedKey = card.cardStruct.Card.CharacterId;
        rimImage.SelectedKey = $"{RarityOf(card)}";
        attributeImage.SelectedKey = card.cardStruct.Card.Attribute.ToString();
        card.miniCharacter.Object.Active = true;
        backFrameAnimator.Object.Active = cardAnimator.Object.Active = true;
    }

    private void ShowPicture(EmissionCard card)
    {
        cardImage.Sprite = card.sprite;
        cardImage.Enabled = card.sprite is not null;
    }

    /// <summary>Plays the figure's motion once per card. Called both when the card's reveal ends and when the player skips it.</summary>
    private void PlayMiniCharacterMotion(int index)
    {
        if (isMotion) return;
        isMotion = true;
        var card = emissionCardList[index];
        card.miniCharacter.PlayBiginingMotion(RarityOf(card) == maxRarity ? GachaHelper.HighRarityAnimationName : GachaHelper.RarityAnimationName);
    }

    private IEnumerator PlayCardOutAnimation()
    {
        // This trigger leads to the state that is awaited below, cardEffectOutAnimationName.
        backFrameAnimator.SetTrigger("Out");
        yield return AnimationHelper.WaitEndPlayAnimation(cardAnimator, cardOutAnimationName);
        yield return AnimationHelper.WaitEndAnimation(backFrameAnimator, cardEffectOutAnimationName);
        cardRarityAnimator.Object.Active = false;
        foreach (var star in starObjects) star.Active = false;
    }

    private void OnClickTouchArea()
    {
        if (isHighRarityAnimation) return;
        if (isAnimation) StartStep(SkipCardEffect(nowIndex));
        else isNext = true;
    }

    private IEnumerator SkipCardEffect(int index)
    {
        cardInStep?.Stop();
        cardInStep = null;
        ShowCard(index);
        cardRarityAnimator.Object.Active = true;
        var stars = $"{RarityOf(emissionCardList[index])}";
        AnimationHelper.SkipAnimation(backFrameAnimator, stars);
        AnimationHelper.SkipAnimation(cardAnimator, cardInAnimationName);
        AnimationHelper.SkipAnimation(cardRarityAnimator, stars);
        yield return AnimationHelper.WaitEndAnimation(cardAnimator, cardInAnimationName);
        PlayMiniCharacterMotion(nowIndex);
        isAnimation = false;
    }

    public sealed class EmissionCard(MiniCharacter miniCharacter, GachaCardStruct cardStruct)
    {
        public Sprite? sprite;
        public MiniCharacter miniCharacter = miniCharacter;
        public GachaCardStruct cardStruct = cardStruct;
    }
}
