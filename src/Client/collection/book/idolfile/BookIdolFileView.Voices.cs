using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

public sealed partial class BookIdolFileView
{
    /// <summary>The lines of cards lie in sheets of their own.</summary>
    private const string CardPack = "Card";

    private readonly Dictionary<string, SoundUlvoVoicePlayer> voicePlayers = [];

    [FromScene] private Template voiceListBtnObject = null!;
    [FromScene] private SceneObject voiceContentTrans = null!;
    [FromScene] private ScrollView voiceListScrollRect = null!;
    [FromScene] private CueSheetLoader cueSheets = null!;

    /// <summary>Tells how a locked line opens.</summary>
    [FromScene] private StandardText descriptionText = null!;
    [FromScene] private SceneObject popupCanvasObject = null!;

    private List<BookVoiceObject> voiceObjectList = [];

    private Step[] sheetLoads = [];

    /// <summary>A line that is wanted and may not be there yet.</summary>
    private Step? speaking;

    /// <summary>The sheets of those of her cards' lines that are open.</summary>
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
        yield return Patience.WaitFor(sheetLoads, SecondsLeft);
    }

    private static IEnumerator LoadSheet(string sheet)
    {
        var isThere = true;
        // Not before its pack has come: the next page would wait for a sheet that can't be removed yet.
        yield return BindoraService.Instance.LoadVerdo(BindoraService.Instance.GetVerdoName(sheet), downloadOnly: true, onDone: done => isThere = done,
            isOptional: true);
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
        speaking = row.StartStep(Speak(row));
    }

    private IEnumerator Speak(BookVoiceObject row)
    {
        // What was missing when the page opened is asked for once more.
        if (!SoundUlvoService.Instance.IsLoadedCue(row.VoiceId) && SheetOf(row.VoiceId) is var sheet && CardSheets.Contains(sheet))
            yield return Patience.WaitFor(StartStep(LoadSheet(sheet)));
        if (CharacterVoiceService.Instance.PlayForCharacterId(row.VoiceId, selectedId) is not { } player) yield break;
        voicePlayers[row.CharacterId] = player;
        foreach (var other in voiceObjectList) other.ChangeVoiceIcon(false);
        row.StartStep(row.CheckPlayingVoice(player));
        UpdateTabIcon();
    }

    private void StopVoices()
    {
        speaking?.Stop();
        foreach (var player in voicePlayers.Values)
            if (player.Exists()) player.Stop();
    }

    private void OnCloseButton() => popupCanvasObject.Active = false;
}
