using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// An idol who explains something. Her text appears letter by letter. The first tap shows it completely, the second one continues with the next text.
/// </summary>
public sealed class TutorialCharacterGuide : Component
{
    private const float SecondsPerCharacter = 0.05f;

    [FromScene] private StandCharacterImage standCharacter = null!;
    [FromScene] private CanvasGroup canvasGroup = null!;
    [FromScene] private string characterId = "";
    [FromScene] private StandardText messageText = null!;
    [FromScene] private SceneObject nextIcon = null!;
    [FromScene] private GuideMessageContext[] guideMessageContexts = [];
    private int messageIndex;
    private Action? onGuideEnd;
    private int tweenId;

    /// <summary>Prepares the guide without showing it. For null or empty arguments, the values of the template are kept.</summary>
    public IEnumerator Setup(Action? onGuideEnd, GuideMessageContext[]? guideMessageContexts, string characterId)
    {
        Hide();
        if (guideMessageContexts is not null) this.guideMessageContexts = guideMessageContexts;
        if (characterId.Length > 0) this.characterId = characterId;
        this.onGuideEnd = onGuideEnd;
        yield return standCharacter.LoadStandCharacter(this.characterId);
        messageIndex = 0;
        ShowMessage();
    }

    public void Show() => SetVisible(true);

    public void Hide() => SetVisible(false);

    public void OnClick()
    {
        var typing = Game.Tweens.Find(tweenId);
        if (typing.IsRunning) typing.Finish();
        else if (++messageIndex < guideMessageContexts.Length) ShowMessage();
        else End();
    }

    private void SetVisible(bool isVisible)
    {
        canvasGroup.Alpha = isVisible ? 1 : 0;
        canvasGroup.BlocksTouches = isVisible;
    }

    /// <summary>Calls the end callback. It is called only once for each setup, even if the player keeps tapping.</summary>
    private void End()
    {
        var end = onGuideEnd;
        onGuideEnd = null;
        end?.Invoke();
    }

    private void ShowMessage()
    {
        nextIcon.Active = false;
        if (messageIndex >= guideMessageContexts.Length) return;
        var message = guideMessageContexts[messageIndex];
        if (message.VoiceId.Length > 0) CharacterVoiceService.Instance.Play(message.VoiceId, int.Parse(characterId));
        messageText.Text = LanguageHelper.GetConvertTagText(LanguageService.Instance.Text(message.MessageTextId));
        var count = messageText.TextLength;
        tweenId = Game.Tweens.Create().Value(0, count, count * SecondsPerCharacter).SetTarget(Transform)
            .OnUpdate(shown => messageText.VisibleCount = (int)shown).OnComplete(() => nextIcon.Active = true).UpdateNow().Id;
    }

    public sealed class GuideMessageContext
    {
        public string MessageTextId = "";

        /// <summary>Cue name of the voice line; empty if the text isn't spoken.</summary>
        public string VoiceId = "";
    }
}
