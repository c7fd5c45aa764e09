using System.Collections;

namespace Tivane;

/// <summary>
/// The moment for which copies are saved: light breaks out of the old picture, and there is the new one. The square opens when the player has seen it.
/// </summary>
public sealed class IdolMenuTrainingBoardEnhanceManager : Component
{
    private const string enhanceLoopAnim = "loop", enhanceEndAnim = "loop2", Music = "Bgm/651000015";

    [FromScene] private CanvasGroup enhanceCanvas = null!;
    [FromScene] private Animator enhanceAnimator = null!;
    [FromScene] private CommonCharacterCard beforeEnhance = null!, afterEnhance = null!;

    /// <summary>Lead to the end of the show, and out of it. The back key does the same.</summary>
    [FromScene] private StandardButton endButton = null!, skipButton = null!;

    /// <summary>What she says, for those who don't speak her language. It lies in a pane of its own.</summary>
    [FromScene] private StandardText words = null!;

    /// <summary>The board's landscape. Evening comes there.</summary>
    [FromScene] private TrainingLandscape backgroundImage = null!;

    /// <summary>Loads what she says.</summary>
    [FromScene] private CueSheetLoader voices = null!;
    private bool isFinish;

    /// <param name="character">The card as it was.</param>
    /// <param name="target">The square of the enhancement.</param>
    /// <param name="onComplete">Opens it. Nothing can be touched between the end of the show and this.</param>
    public void OnStartEnhance(UserCardBaseStruct character, TrainingBoardNodeStruct target, Action onComplete) =>
        StartStep(StartEnhance(character, target, onComplete));

    private IEnumerator StartEnhance(UserCardBaseStruct character, TrainingBoardNodeStruct target, Action onComplete)
    {
        isFinish = false;
        using (InputService.Instance.ScopeLock())
        {
            BgmService.Instance.Play(Music, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
            // Side by side, so that a slow line is waited for once.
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
        yield return Wait.Until(() => enhanceAnimator.IsPlaying(enhanceLoopAnim));
        skipButton.Object.Active = false;
        endButton.Object.Active = true;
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
