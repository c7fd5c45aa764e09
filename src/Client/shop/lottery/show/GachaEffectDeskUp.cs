using System.Collections;

namespace Tivane;

/// <summary>
/// The desk, and the letters that come to it, one for each card: their seals tell how rare the cards are before anybody sees a face. Two rare
/// ones among several stop the time; one may come as something less, and climb.
/// </summary>
public sealed class GachaEffectDeskUp : Component
{
    /// <summary>Comes in with the light, when the player has seen the letters.</summary>
    public const string MusicPath = "Bgm/651000011";

    /// <summary>By <see cref="GachaEffectType"/>.</summary>
    [FromScene] private Animator[] deskUpAnimators = [];

    /// <summary>The flight of a single letter, of several, and of several after the time has stood still.</summary>
    [FromScene] private Animator[] noteGachaAnimators = [];

    /// <summary>The letters in them.</summary>
    [FromScene] private Animator noteAnimator = null!;
    [FromScene] private Animator[] noteAnimators = [], freezeNoteAnimators = [];
    [FromScene] private StandardButton touchArea = null!;
    [FromScene] private int cutInRarity = 4, freezeEffectInCount = 2, stepupStartRarity = 3, stepupRate = 10, oneGachaCount = 1;
    [FromScene] private string deskUpAnimationName = "DeskUp", noteLoopAnimationName = "Loop", noteInAnimationName = "In", freezeAnimatorName = "Freeze";

    private GachaEffectType gachaType;
    private Step? noteStep;
    private List<GachaCardStruct> cardList = [];
    private ManyGachaState gachaState;
    private Action? onNext;
    private bool isFreezeEffect, isAnimation = true, isNext, isStepup;
    private int stepupIndex;

    public enum GachaEffectType
    {
        One = 0,
        Many = 1,
        Friend = 2,
    }

    private enum ManyGachaState
    {
        DeskUp = 0,
        Freeze = 1,
        DownNote = 2,
        Stepup = 3,
    }

    private int noteEffectIndex => gachaType == GachaEffectType.Many && isFreezeEffect ? 2 : (int)gachaType;

    private Animator Desk => deskUpAnimators[(int)gachaType];

    private Animator Flight => noteGachaAnimators[noteEffectIndex];

    private Animator[] Notes => isFreezeEffect ? freezeNoteAnimators : noteAnimators;

    /// <summary>Decides what the player will see, and shows the desk of it.</summary>
    public void SetDeskUp(GachaUseType useType, int playCount, GachaCardList cards, Action onNext)
    {
        this.onNext = onNext;
        cardList = cards.ListData;
        gachaType = useType == GachaUseType.FriendPoint ? GachaEffectType.Friend : playCount != oneGachaCount ? GachaEffectType.Many : GachaEffectType.One;
        var count = cardList.Count(card => RarityOf(card) == cutInRarity);
        isFreezeEffect = count >= freezeEffectInCount;
        isStepup = !isFreezeEffect && gachaType == GachaEffectType.Many && MathHelper.IsAuthenticityFromRate(stepupRate);
        Desk.Object.Active = true;
        // No letter without a card.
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
        // Friends' cards come without a tap.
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
        if (gachaType != GachaEffectType.Friend) yield return WaitForFlight();
        isAnimation = false;
        // Friends' cards come at once.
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
        yield return WaitForFlight();
        isAnimation = false;
    }

    /// <summary>Only what is seen at this moment counts: letters that rest already wait for the player.</summary>
    private IEnumerator WaitForFlight()
    {
        var isResting = Flight.IsPlaying(noteLoopAnimationName);
        yield return Wait.While(() => isResting);
    }

    /// <summary>The seal shows what the card really is, one rarity after the other.</summary>
    private IEnumerator PlayStepupAnimation()
    {
        isAnimation = true;
        var rarity = RarityOf(cardList[stepupIndex]);
        var note = noteAnimators[stepupIndex];
        for (var i = 1; i < rarity - stepupStartRarity + 1; i++) yield return AnimationHelper.WaitEndPlayAnimation(note, $"{stepupStartRarity + i}");
        isAnimation = false;
        // Where nothing has climbed, nobody needs to look at it.
        if (rarity <= stepupStartRarity) isNext = true;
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
