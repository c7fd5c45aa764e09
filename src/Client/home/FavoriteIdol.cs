/*
 * Load collects the pictures of body, eyes and mouth in one dictionary. It has to finish before
 * Welcome or a touch, because talking needs the character's id and the closed mouth. Both go
 * through Say, which stops the running talk and starts a new one. Talk then shows the words, plays
 * the voice and moves the mouth along a timeline.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The player's favourite idol, as tall as on a stage. She talks to him when he comes, and whenever he touches her.</summary>
public sealed class FavoriteIdol : Component, IPointerClick
{
    private const string ClosedMouth = "1";

    /// <summary>How long her words can still be read after she has said them.</summary>
    private const double ReadingSeconds = 1.6;

    private readonly Dictionary<string, Sprite?> looks = [];

    [FromScene] private Image body = null!, eyes = null!, mouth = null!;
    [FromScene] private Blinking blinking = null!;
    [FromScene] private Animator bubble = null!;
    [FromScene] private StandardText words = null!, nameText = null!;

    /// <summary>Her lines, by the cues that the first idol has.</summary>
    [FromScene] private string welcomeVoiceId = "";
    [FromScene] private string[] touchVoiceIds = [];
    private int characterId;
    private int next;
    private Step? talk;

    /// <summary>Brings her on the screen; without a favourite, the first idol.</summary>
    public IEnumerator Load(string? characterId)
    {
        // TryParse leaves 0 for null or a text that is no number, so these lead to the first idol
        // just as "0" does.
        if (!int.TryParse(characterId, out this.characterId) || this.characterId == 0) this.characterId = CharacterVoiceService.Instance.CharacterIds[0];
        // Character 7 gives the body 7021 and, below, the face 70211.
        var bodyId = this.characterId * 1000 + 21;
        yield return AssetBundleService.Instance.LoadAssetAsync<Sprite>(StandCharacterHelper.GetStandCharacterBodyPath(bodyId), sprite => looks["body"] = sprite);
        foreach (var blink in Enum.GetValues<Blinks>())
        {
            yield return AssetBundleService.Instance.LoadAssetAsync<Sprite>(StandCharacterHelper.GetStandCharacterEyePath(bodyId * 10 + 1, blink), sprite => looks["eyes" + (int)blink] = sprite);
            yield return AssetBundleService.Instance.LoadAssetAsync<Sprite>(StandCharacterHelper.GetStandCharacterMouthPath(bodyId * 10 + 1, blink), sprite => looks[StandCharacter.GetKey(blink)] = sprite);
        }
        body.Sprite = looks["body"];
        mouth.Sprite = looks[ClosedMouth];
        eyes.Sprite = looks["eyes1"];
        blinking.Opened = looks["eyes1"];
        blinking.Closed = looks["eyes2"];
        nameText.SetTextId($"IdolName{this.characterId}");
    }

    public void Welcome() => Say(welcomeVoiceId);

    /// <summary>
    /// Takes the lines in turn: with three of them, the fourth touch says the first again. The
    /// array must not be empty.
    /// </summary>
    public void OnPointerClick(PointerEvent pointer) => Say(touchVoiceIds[next++ % touchVoiceIds.Length]);

    private void Say(string voiceId)
    {
        talk?.Stop();
        // Puts her number in place of the fourth and fifth characters: for character 7, "abc01_x"
        // becomes "abc07_x". The cue needs at least five characters.
        talk = StartStep(Talk($"{voiceId[..3]}{characterId:D2}{voiceId[5..]}"));
    }

    private IEnumerator Talk(string cue)
    {
        LipSyncData? lips = null;
        yield return AssetBundleService.Instance.LoadAssetAsync<TextAsset>(PathHelper.SystemVoiceLipSyncPath(characterId, cue), text => lips = FieldJson.Read<LipSyncData>(text!.Text));
        words.SetTextId("Line" + cue);
        bubble.Play("Open", 0, 0);
        CharacterVoiceService.Instance.Play(cue, characterId);
        // Taken only after loading; otherwise the loading time would count too, and the mouth
        // would run ahead of the voice.
        var begin = Game.Time.Now;
        foreach (var change in lips?.Timeline ?? [])
        {
            while (Game.Time.Now - begin < change.Sec) yield return null;
            // A key without a picture closes the mouth.
            mouth.Sprite = looks.GetValueOrDefault(change.Key!) ?? looks[ClosedMouth];
        }
        mouth.Sprite = looks[ClosedMouth];
        yield return Wait.Seconds(ReadingSeconds);
        bubble.Play("Close", 0, 0);
    }
}
