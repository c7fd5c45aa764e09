using System.Collections;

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

    private IEnumerator SetVoiceList()
    {
        voiceContentTrans.DestroyChildren();
        var voices = context.VoiceList.FindAll(voice => voice.CharacterId == SelectedKey);
        voiceObjectList = voices.ConvertAll(voice => voiceListBtnObject.Create<BookVoiceObject>(voiceContentTrans, row => row.SetVoice(voice, OnVoice)));
        voiceListScrollRect.VerticalPosition = 1;
        yield return cueSheets.Remove();
        var index = BindoraService.Instance.VerdoIndex;
        cueSheets.CueSheetInfos =
        [
            .. voices.Where(static voice => voice.IsUnlocked).Select(voice => BindoraHelper.GetCueSheetNameByCueName(index, voice.VoiceId)).Distinct()
                .Where(sheet => BindoraHelper.GetManifestByFilepath(index, sheet)?.Name.Contains(CardPack, StringComparison.OrdinalIgnoreCase) == true)
                .Select(static sheet => new CueSheetLoader.CueSheetInfo { CueName = sheet }),
        ];
        yield return cueSheets.Load();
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
        if (CharacterVoiceService.Instance.PlayForCharacterId(row.VoiceId, selectedId) is not { } player) return;
        voicePlayers[row.CharacterId] = player;
        foreach (var other in voiceObjectList) other.ChangeVoiceIcon(false);
        row.StartStep(row.CheckPlayingVoice(player));
        UpdateTabIcon();
    }

    private void StopVoices()
    {
        foreach (var player in voicePlayers.Values)
            if (player.Exists()) player.Stop();
    }

    private void OnCloseButton() => popupCanvasObject.Active = false;
}
