using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An idol as tall as on a stage, put together from her body, eyes and mouth. She blinks by herself.</summary>
public sealed class StandCharacter : Component, IUpdate
{
    private static readonly Blinks[] eyeOrder = [Blinks.Open, Blinks.Close, Blinks.Split_1, Blinks.Open];

    [FromScene] private SpriteRenderer bodyRenderer = null!;
    [FromScene] private SpriteBlink eye = null!, mouth = null!;

    /// <summary>Seconds between blinks, and between the pictures of one.</summary>
    [FromScene] private float eyeMinSec = 1, eyeMaxSec = 5, eyeInterval = 0.05f;
    private float eyeBlinkTimer;

    /// <summary>The latest ones asked for.</summary>
    public int BodyId { get; private set; }

    public int FaceId { get; private set; }

    public static string GetKey(Blinks blink) => $"{(int)blink}";

    /// <summary>Shows her when all her pictures are there. What is missing is not seen.</summary>
    public IEnumerator SetupCharacter(int bodyId, int faceId)
    {
        (BodyId, FaceId) = (bodyId, faceId);
        SetVisible(false);
        Sprite? body = null;
        Dictionary<string, Sprite?> eyes = [], mouths = [];
        List<Step> loads = [Load(StandCharacterHelper.GetStandCharacterBodyPath(bodyId), sprite => body = sprite)];
        foreach (var blink in Enum.GetValues<Blinks>())
        {
            loads.Add(Load(StandCharacterHelper.GetStandCharacterEyePath(faceId, blink), sprite => eyes[GetKey(blink)] = sprite));
            loads.Add(Load(StandCharacterHelper.GetStandCharacterMouthPath(faceId, blink), sprite => mouths[GetKey(blink)] = sprite));
        }
        foreach (var load in loads) yield return load;
        if ((BodyId, FaceId) != (bodyId, faceId)) yield break;
        bodyRenderer.Sprite = body;
        Show(eye, eyes);
        Show(mouth, mouths);
        eye.ImageTimeline = [.. eyeOrder.Select((blink, i) => new TimeKeyPair { Sec = i * eyeInterval, Key = GetKey(blink) })];
        SetVisible(true);
    }

    /// <summary>Moves her lips to a line that has just begun.</summary>
    public void PlayMouthImageTimeline(LipSyncData? lipSync)
    {
        if (lipSync is null) return;
        mouth.ImageTimeline = lipSync.Timeline;
        mouth.Play(ShowResting);
    }

    public void StopMouth()
    {
        mouth.Stop();
        ShowResting();
    }

    public void Update()
    {
        eyeBlinkTimer -= Game.Time.Delta;
        if (eyeBlinkTimer > 0 || eye.IsPlaying) return;
        eye.Play();
        WaitForBlink();
    }

    protected override void OnStart() => WaitForBlink();

    private static void Show(SpriteBlink part, Dictionary<string, Sprite?> sprites)
    {
        part.Sprites = [.. sprites.Select(static pair => new SpriteSelector.SpritePair(pair.Key, pair.Value))];
        part.SelectedKey = GetKey(Blinks.Default);
    }

    private void ShowResting() => mouth.SelectedKey = GetKey(Blinks.Default);

    private Step Load(string path, Action<Sprite?> onLoaded) => StartStep(AssetBundleService.Instance.LoadAssetAsync(path, onLoaded));

    private void SetVisible(bool value) => bodyRenderer.Enabled = eye.SpriteEnabled = mouth.SpriteEnabled = value;

    private void WaitForBlink() => eyeBlinkTimer = eyeMinSec + (float)Game.Random.NextDouble() * (eyeMaxSec - eyeMinSec);
}
