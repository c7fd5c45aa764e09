using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lists all pages that the player has read, the newest at the bottom. A tap on a page plays its voice again.</summary>
public sealed class ScenarioLogView : FramedPopupView, IViewDidLoadHandler
{
    /// <summary>Key of the player's name plate.</summary>
    private const string playerIndex = "97";

    /// <summary>Templates for a page in the log: one for the lines of other characters, one for the player's own lines.</summary>
    [FromScene] private Template talkLog = null!, playerLog = null!;
    [FromScene] private SceneObject logGroup = null!;
    [FromScene] private ScrollView scrollRect = null!;
    [FromScene] private List<CharacterFrame> characterColors = [];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        SetScenarioLog(viewLoadEvent.GetContext<Context>()!.ScenarioLog);
        // Scrolls to the newest page at the bottom after the rows have been laid out.
        yield return Wait.FixedStep;
        scrollRect.VerticalPosition = 0;
    }

    private void SetScenarioLog(ScenarioLogger.Log[] logs)
    {
        foreach (var log in logs)
        {
            var color = characterColors.Find(frame => frame.NameKey == log.NameKey)?.FrameColor ?? default;
            (log.NameKey == playerIndex ? playerLog : talkLog).Create<ScenarioLog>(logGroup,
                row => row.SetLog(_ => Repeat(log), log.ScenarioIndex, log.NameKey, log.CharancterName, log.Messege, color));
        }
    }

    /// <summary>
    /// Plays a page's voice again. Does nothing if the page has none, or if voices were muted when the story began and so were not loaded.
    /// </summary>
    private static void Repeat(ScenarioLogger.Log log)
    {
        if (!SoundUlvoService.Instance.IsLoadedCue(log.VoiceId) || !APIHelper.IsSettingId(log.VoiceId) || !int.TryParse(log.VoiceChara, out var character)
            || character == 0) return;
        foreach (var player in SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice))) player.Stop();
        CharacterVoiceService.Instance.Play(log.VoiceId, character);
    }

    public sealed class CharacterFrame
    {
        public string NameKey = "";
        public Color FrameColor;
    }

    public sealed class Context : TivaneViewContext
    {
        public ScenarioLogger.Log[] ScenarioLog = [];

        public override IEnumerator FillSample()
        {
            ScenarioLog =
            [
                new() { NameKey = "1", CharancterName = "Hinori", Messege = "Is this thing on?" },
                new() { NameKey = "2", CharancterName = "Orika", Messege = "It has been on since breakfast." },
                new() { NameKey = playerIndex, CharancterName = "Robin", Messege = "And nobody told me?" },
            ];
            yield break;
        }
    }
}
