using System.Collections;

namespace Tivane;

/// <summary>
/// Shows the animation of an enhancement, in which the card's new picture replaces the old one. Afterwards the square on the training board opens.
/// </summary>
public sealed class IdolMenuTrainingBoardEnhanceManager : Component
{
    /// <summary>Animator states in which the new picture is shown, and in which everything fades out, and the music.</summary>
    private const string enhanceLoopAnim = "loop", enhanceEndAnim = "loop2", Music = "Bgm/651000015";

    [FromScene] private CanvasGroup enhanceCanvas = null!;
    [FromScene] private Animator enhanceAnimator = null!;
    [FromScene] private CommonCharacterCard beforeEnhance = null!, afterEnhance = null!;

    /// <summary>
    /// The first button closes the animation when the new picture is shown; the second one skips to that moment. The back key does the same.
    /// </summary>
    [FromScene] private StandardButton endButton = null!, skipButton = null!;

    /// <summary>Subtitle of the idol's spoken line. Its parent is a panel that is hidden if the idol says nothing.</summary>
    [FromScene] private StandardText words = null!;

    /// <summary>The landscape behind the training board. It changes with the card's new rarity.</summary>
    [FromScene] private TrainingLandscape backgroundImage = null!;

    /// <summary>Loads the sound of the line that the idol speaks during the animation.</summary>
    [FromScene] private CueSheetLoader voices = null!;
    private bool isFinish;

    /// <param name="character">The card before the enhancement.</param>
    /// <param name="target">The enhancement's square on the training board.</param>
    /// <param name="onComplete">Called when the closing animation has ended, to open the square. Input is still locked then.</param>
    public void OnStartEnhance(UserCardBaseStruct character, TrainingBoardNodeStruct target, Action onComplete) =>
        StartStep(StartEnhance(character, target, onComplete));

    private IEnumerator StartEnhance(UserCardBaseStruct character, TrainingBoardNodeStruct target, Action onComplete)
    {
        isFinish = false;
        using (InputService.Instance.ScopeLock())
        {
            BgmService.Instance.Play(Music, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
            // Loaded in parallel, which shortens the wait on a slow connection.
            yield return LongLoad.Wait(
            [
                StartStep(beforeEnhance.LoadCard(character.CardId, CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.Frame,
                    isSetNative: false)),
                StartStep(afterEnhance.LoadCard($"{target.EnhanceCardId}", CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.Frame,
                    isSetNative: false)),
                StartStep(LoadVoice(target)),
            ]);
            GlobalMenuService.Instance.Header?.HideHeader();
            GlobalMenuService.Instance.Footer?.HideFooter();
            endButton.Object.Active = false;
            skipButton.Object.Active = true;
            words.Object.Parent!.Active = false;
            enhanceCanvas.Object.Active = true;
        }
        // The animation has started with the activation of the canvas. It enters the loop state when the new picture is visible.
        yield return Wait.Until(() => enhanceAnimator.IsPlaying(enhanceLoopAnim));
        skipButton.Object.Active = false;
        endButton.Object.Active = true;
        // For lower rarities, no line is spoken, even if the server sends one.
        var speaks = APIHelper.IsSettingId(target.VoiceId) && CardHelper.RarityOf(character) >= RarityType.SSR;
        var line = speaks ? CharacterVoiceService.Instance.Play(target.VoiceId, int.Parse(character.CharacterId)) : null;
        if (speaks) words.SetTextId("Line" + target.VoiceId);
        words.Object.Parent!.Active = speaks;
        yield return Wait.Until(() => isFinish);
        using (InputService.Instance.ScopeLock())
        {
            if (line.Exists()) line.Stop();
            yield return enhanceAnimator.PlayAndWait(enhanceEndAnim);
            enhanceCanvas.Object.Active = false;
            GlobalMenuService.Instance.Header?.ShowHeader();
            GlobalMenuService.Instance.Footer?.ShowFooter();
            // The enhanced form always has the next rarity, such as SSRP after SSR.
            StartStep(backgroundImage.Show((CardHelper.RarityOf(character) + 1).ToString()));
            onComplete();
        }
    }

    private IEnumerator LoadVoice(TrainingBoardNodeStruct target)
    {
        if (APIHelper.IsSettingId(target.VoiceId)) yield return voices.LoadCue(target.VoiceId);
    }

    private void OnSkip() => enhanceAnimator.Play(enhanceLoopAnim, 0, 0);

    private void OnEnd() => isFinish = true;
}
