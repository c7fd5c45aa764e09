using System.Collections;

namespace Tivane;

/// <summary>
/// First part of the draw animation: a desk on which a letter arrives for each card. The seals show the rarities before the cards are revealed. In a
/// draw of several cards, two or more with four stars trigger the "freeze" effect. A single one may first show three stars and then be upgraded
/// ("step-up").
/// </summary>
public sealed class GachaEffectDeskUp : Component
{
    /// <summary>Music that starts when the player taps the letters on the desk, just before the cards are revealed.</summary>
    public const string MusicPath = "Bgm/651000011";

    /// <summary>Animators of the desk, indexed by <see cref="GachaEffectType"/>.</summary>
    [FromScene] private Animator[] deskUpAnimators = [];

    /// <summary>Animators that let the letters fly to the desk: a single letter, several, and several after the freeze effect.</summary>
    [FromScene] private Animator[] noteGachaAnimators = [];

    /// <summary>Animator of the letter itself, with its seal, in a draw of one card.</summary>
    [FromScene] private Animator noteAnimator = null!;

    /// <summary>
    /// Animators of the letters themselves in a draw of several cards, one for each card. The second list is used after the freeze effect.
    /// </summary>
    [FromScene] private Animator[] noteAnimators = [], freezeNoteAnimators = [];
    [FromScene] private StandardButton touchArea = null!;

    /// <summary>
    /// If at least <c>freezeEffectInCount</c> cards have exactly <c>cutInRarity</c> stars, the freeze effect plays. Otherwise a draw of several cards
    /// gets the step-up with a probability of <c>stepupRate</c> percent: a card with <c>cutInRarity</c> stars is first shown with
    /// <c>stepupStartRarity</c> stars.
    /// </summary>
    [FromScene] private int cutInRarity = 4, freezeEffectInCount = 2, stepupStartRarity = 3, stepupRate = 10, oneGachaCount = 1;
    [FromScene] private string deskUpAnimationName = "DeskUp", noteLoopAnimationName = "Loop", noteInAnimationName = "In", freezeAnimatorName = "Freeze";

    private GachaEffectType gachaType;
    private Step? noteStep;
    private List<GachaCardStruct> cardList = [];
    private ManyGachaState gachaState;
    private Action? onNext;

    /// <summary>
    /// <c>isAnimation</c>: a tap skips the current animation instead of continuing. <c>isNext</c>: the next part of the animation may begin.
    /// </summary>
    private bool isFreezeEffect, isAnimation = true, isNext, isStepup;

    /// <summary>
    /// Index of the card that is first shown with fewer stars. If there is none, it stays 0, and the step-up animation plays for the first card. That
    /// shows nothing if this card has no more than <c>stepupStartRarity</c> stars.
    /// </summary>
    private int stepupIndex;

    public enum GachaEffectType
    {
        One = 0,
        Many = 1,
        Friend = 2,
    }

    /// <summary>The part of the animation that is playing in a draw of several cards. It determines what a tap skips.</summary>
    private enum ManyGachaState
    {
        DeskUp = 0,

        /// <summary>The freeze effect is playing. It can't be skipped, so taps do nothing.</summary>
        Freeze = 1,

        /// <summary>
        /// The letters fly down to the desk, or have landed there without a tap by the player. If the player skips the flight, the state is <see
        /// cref="Stepup"/> at once.
        /// </summary>
        DownNote = 2,
        Stepup = 3,
    }

    /// <summary>
    /// Index of the animator in <see cref="noteGachaAnimators"/>. The third one is for the freeze effect; a draw for friend points, whose type has
    /// the same number, shows no letters.
    /// </summary>
    private int noteEffectIndex => gachaType == GachaEffectType.Many && isFreezeEffect ? 2 : (int)gachaType;

    private Animator Desk => deskUpAnimators[(int)gachaType];

    private Animator Flight => noteGachaAnimators[noteEffectIndex];

    private Animator[] Notes => isFreezeEffect ? freezeNoteAnimators : noteAnimators;

    /// <summary>Chooses the effects of the draw animation, depending on the drawn cards, and shows the desk on which the animation starts.</summary>
    public void SetDeskUp(GachaUseType useType, int playCount, GachaCardList cards, Action onNext)
    {
        this.onNext = onNext;
        cardList = cards.ListData;
        gachaType = useType == GachaUseType.FriendPoint ? GachaEffectType.Friend : playCount != oneGachaCount ? GachaEffectType.Many : GachaEffectType.One;
        var count = cardList.Count(card => RarityOf(card) == cutInRarity);
        isFreezeEffect = count >= freezeEffectInCount;
        isStepup = !isFreezeEffect && gachaType == GachaEffectType.Many && MathHelper.IsAuthenticityFromRate(stepupRate);
        Desk.Object.Active = true;
        // In a draw of several cards, hides the letters for which there is no card.
        if (gachaType != GachaEffectType.Many) return;
        for (var i = 0; i < Notes.Length; i++) Notes[i].Object.Parent!.Active = i < cardList.Count;
    }

    public IEnumerator PlayDeskUpAnimation()
    {
        touchArea.OnClick.Add(OnClickTouchArea);
        noteStep = StartStep(gachaType == GachaEffectType.Many ? PlayManyNoteAnimation() : PlayOneNoteAnimation());
        yield return Wait.Until(() => isNext);
        if (gachaType == GachaEffectType.Many && isStepup)
        {
            isNext = false;
            gachaState = ManyGachaState.Stepup;
            StartStep(PlayStepupAnimation());
            yield return Wait.Until(() => isNext);
        }
        // Usually the music starts when the player taps the letters on the desk. In a draw for friend points there is no such tap.
        PlayMusic();
        onNext?.Invoke();
    }

    private static void PlayMusic()
    {
        if (!BgmService.Instance.IsPlaying && !BgmService.Instance.IsStarting) BgmService.Instance.Play(MusicPath, loop: true, 500);
    }

    private static int RarityOf(GachaCardStruct card) => GachaHelper.GetRarity(card.Card.RarityId);

    private IEnumerator PlayOneNoteAnimation()
    {
        Desk.Play(deskUpAnimationName, 0, 0);
        ShowOneNote();
        yield return AnimationHelper.WaitEndAnimation(Desk, deskUpAnimationName);
        if (gachaType != GachaEffectType.Friend) yield return HoldIfLettersHaveLanded();
        isAnimation = false;
        // A draw for friend points continues without a tap by the player.
        isNext = gachaType == GachaEffectType.Friend;
    }

    private IEnumerator PlayManyNoteAnimation()
    {
        yield return AnimationHelper.WaitEndPlayAnimation(Desk, deskUpAnimationName);
        Flight.Object.Active = true;
        gachaState = isFreezeEffect ? ManyGachaState.Freeze : ManyGachaState.DownNote;
        if (isFreezeEffect)
        {
            yield return AnimationHelper.WaitEndPlayAnimation(Flight, freezeAnimatorName);
            gachaState = ManyGachaState.DownNote;
        }
        Flight.Play(noteInAnimationName);
        yield return Wait.Until(() => Notes.Take(cardList.Count).All(static note => note.Object.IsActive));
        UpdateNoteRarity();
        yield return HoldIfLettersHaveLanded();
        isAnimation = false;
    }

    /// <summary>
    /// Checks once whether the letters are already resting on the desk. If not, this step ends at once. If so, it never ends by itself: the player's
    /// next tap only stops it, and the one after that continues. This is intended, so the check must not be repeated.
    /// </summary>
    private IEnumerator HoldIfLettersHaveLanded()
    {
        var isResting = Flight.IsPlaying(noteLoopAnimationName);
        yield return Wait.While(() => isResting);
    }

    /// <summary>
    /// Upgrades a card that was first shown with a lower rarity: the seal on its letter changes from one rarity to the next, up to the real one.
    /// </summary>
    private IEnumerator PlayStepupAnimation()
    {
        isAnimation = true;
        var rarity = RarityOf(cardList[stepupIndex]);
        var note = noteAnimators[stepupIndex];
        // The states of a letter's animator are named after the number of stars on the seal.
        for (var i = 1; i < rarity - stepupStartRarity + 1; i++) yield return AnimationHelper.WaitEndPlayAnimation(note, $"{stepupStartRarity + i}");
        isAnimation = false;
    }

    private void OnClickTouchArea()
    {
        if (isAnimation)
        {
            if (gachaType == GachaEffectType.Many) SkipManyNoteAnimation();
            else SkipOneNoteAnimation();
            return;
        }
        PlayMusic();
        isNext = true;
    }

    private void SkipOneNoteAnimation()
    {
        noteStep?.Stop();
        noteStep = null;
        AnimationHelper.SkipAnimation(Desk, deskUpAnimationName);
        if (gachaType != GachaEffectType.Friend)
        {
            Flight.Object.Active = true;
            AnimationHelper.SkipAnimation(Flight, noteLoopAnimationName);
        }
        UpdateNoteRarity();
        isAnimation = false;
        isNext = gachaType == GachaEffectType.Friend;
    }

    private void SkipManyNoteAnimation()
    {
        switch (gachaState)
        {
            case ManyGachaState.DeskUp:
                AnimationHelper.SkipAnimation(Desk, deskUpAnimationName);
                break;
            case ManyGachaState.DownNote:
                AnimationHelper.SkipAnimation(Flight, noteLoopAnimationName);
                UpdateNoteRarity();
                noteStep?.Stop();
                gachaState = ManyGachaState.Stepup;
                isAnimation = false;
                break;
            case ManyGachaState.Stepup:
                SkipStepupAnimation();
                isAnimation = false;
                break;
        }
    }

    private void SkipStepupAnimation() => AnimationHelper.SkipAnimation(noteAnimators[stepupIndex], $"{RarityOf(cardList[stepupIndex])}");

    private void ShowOneNote()
    {
        if (gachaType == GachaEffectType.Friend) return;
        Flight.Object.Active = true;
        UpdateNoteRarity();
    }

    private void UpdateNoteRarity()
    {
        if (gachaType == GachaEffectType.Many) UpdateManyNoteRarity();
        else if (gachaType == GachaEffectType.One && cardList.Count > 0) noteAnimator.SetInt("Rarity", RarityOf(cardList[0]));
    }

    private void UpdateManyNoteRarity()
    {
        for (var i = 0; i < Math.Min(Notes.Length, cardList.Count); i++)
        {
            var rarity = RarityOf(cardList[i]);
            if (isStepup && rarity == cutInRarity) (rarity, stepupIndex) = (stepupStartRarity, i);
            Notes[i].SetInt("Rarity", rarity);
        }
    }
}
