using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public sealed partial class BookIdolFileView
{
    /// <summary>
    /// The spoken lines of cards are in separate sound packs (called Verdo in the code), whose names contain this word. Only these are loaded here.
    /// </summary>
    private const string CardPack = "Card";

    private readonly Dictionary<string, SoundUlvoVoicePlayer> voicePlayers = [];

    [FromScene] private Template voiceListBtnObject = null!;
    [FromScene] private SceneObject voiceContentTrans = null!;
    [FromScene] private ScrollView voiceListScrollRect = null!;
    [FromScene] private CueSheetLoader cueSheets = null!;

    /// <summary>Says how a locked spoken line can be unlocked.</summary>
    [FromScene] private StandardText descriptionText = null!;
    [FromScene] private SceneObject popupCanvasObject = null!;

    private List<BookVoiceObject> voiceObjectList = [];

    private Step[] sheetLoads = [];

    /// <summary>The step that plays the spoken line that the player has tapped. It first waits until the line's sound is loaded.</summary>
    private Step? speakingStep;

    /// <summary>Cue sheets that contain the unlocked spoken lines of the selected idol's cards.</summary>
    private string[] CardSheets => [.. context.VoiceList.Where(voice => voice.IsUnlocked && voice.CharacterId == SelectedKey)
        .Select(static voice => SheetOf(voice.VoiceId)).Distinct()
        .Where(static sheet => BindoraService.Instance.GetVerdoName(sheet).Contains(CardPack, StringComparison.OrdinalIgnoreCase))];

    private static string SheetOf(string voiceId) => BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, voiceId);

    private IEnumerator SetVoiceList()
    {
        voiceContentTrans.DestroyChildren();
        var voices = context.VoiceList.FindAll(voice => voice.CharacterId == SelectedKey);
        voiceObjectList = voices.ConvertAll(voice => voiceListBtnObject.Create<BookVoiceObject>(voiceContentTrans, row => row.SetVoice(voice, OnVoice)));
        voiceListScrollRect.VerticalPosition = 1;
        foreach (var load in sheetLoads) load.Stop();
        yield return cueSheets.Remove();
        var sheets = CardSheets;
        cueSheets.CueSheetInfos = Array.ConvertAll(sheets, static sheet => new CueSheetLoader.CueSheetInfo { CueName = sheet });
        sheetLoads = Array.ConvertAll(sheets, sheet => StartStep(LoadSheet(sheet)));
        yield return Timeouts.WaitFor(sheetLoads, SecondsLeft);
    }

    private static IEnumerator LoadSheet(string sheet)
    {
        var isThere = true;
        // Downloads the pack first. A cue sheet that is still loading can't be removed, so the next idol's page would have to wait for the download.
        yield return BindoraService.Instance.LoadVerdo(BindoraService.Instance.GetVerdoName(sheet), downloadOnly: true,
            onDone: loader => isThere = loader.ErrorKind == ErrorKind.Other, isOptional: true);
        if (isThere) yield return SoundHelper.LoadOptionalCueSheet(sheet);
    }

    private void OnVoice(BookVoiceObject row)
    {
        if (!row.IsUnlocked)
        {
            popupCanvasObject.Active = true;
            descriptionText.SetTextParams(row.Description);
            return;
        }
        StopVoices();
        speakingStep = row.StartStep(Speak(row));
    }

    private IEnumerator Speak(BookVoiceObject row)
    {
        // The cue sheet may have failed to load when the page opened, so it is requested again.
        if (!SoundUlvoService.Instance.IsLoadedCue(row.VoiceId) && SheetOf(row.VoiceId) is var sheet && CardSheets.Contains(sheet))
            yield return Timeouts.WaitFor(StartStep(LoadSheet(sheet)));
        if (CharacterVoiceService.Instance.PlayForCharacterId(row.VoiceId, selectedId) is not { } player) yield break;
        voicePlayers[row.CharacterId] = player;
        foreach (var other in voiceObjectList) other.ChangeVoiceIcon(false);
        row.StartStep(row.CheckPlayingVoice(player));
        UpdateTabIcon();
    }

    private void StopVoices()
    {
        speakingStep?.Stop();
        foreach (var player in voicePlayers.Values)
            if (player.Exists()) player.Stop();
    }

    private void OnCloseButton() => popupCanvasObject.Active = false;
}
