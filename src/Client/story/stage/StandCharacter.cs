using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An idol as tall as on a stage, put together from her body, eyes and mouth, and what lies over them, such as tears. She blinks by herself.</summary>
public sealed class StandCharacter : Component, IUpdate
{
    private static readonly Blinks[] eyeOrder = [Blinks.Open, Blinks.Close, Blinks.Split_1, Blinks.Open];

    [FromScene] private SpriteRenderer bodyRenderer = null!, optionRenderer = null!;
    [FromScene] private SpriteBlink eye = null!, mouth = null!;

    /// <summary>Seconds between blinks, and between the pictures of one.</summary>
    [FromScene] private float eyeMinSec = 1, eyeMaxSec = 5, eyeInterval = 0.05f;
    private float eyeBlinkTimer;
    private (int Body, int Face, string Option) shown = (0, 0, "");
    private int requests;

    /// <summary>The latest ones asked for, also while they are on their way.</summary>
    public int BodyId { get; private set; }

    public int FaceId { get; private set; }

    public string OptionPath { get; private set; } = "";

    public bool EyeBlinkEnable
    {
        get;
        set
        {
            field = value;
            if (value) return;
            eye.Stop();
            eye.SelectedKey = GetKey(Blinks.Default);
        }
    } = true;

    /// <summary>Whoever switches it off silences her mouth; a line that begins later moves it all the same.</summary>
    public bool MouthBlinkEnable
    {
        get;
        set
        {
            field = value;
            if (!value) StopMouth();
        }
    } = true;

    public static string GetKey(Blinks blink) => $"{(int)blink}";

    /// <summary>
    /// Loads what differs from what is seen, and then shows all of it at once. What is missing is not seen, but nobody loses her face: without a new
    /// one she keeps the one that she has on. The latest wish counts.
    /// </summary>
    /// <param name="bodyId">0 keeps the present one.</param>
    /// <param name="faceId">0 keeps the present one.</param>
    /// <param name="optionPath">Empty for nothing over her face.</param>
    public IEnumerator SetupCharacter(int bodyId, int faceId, string optionPath = "")
    {
        var request = ++requests;
        if (bodyId != 0) BodyId = bodyId;
        if (faceId != 0) FaceId = faceId;
        OptionPath = optionPath;
        var wanted = (Body: BodyId, Face: FaceId, Option: OptionPath);
        if (shown is (0, 0, _)) SetVisible(false);
        Sprite? body = null, option = null;
        Dictionary<string, Sprite?> eyes = [], mouths = [];
        List<Step> loads = [];
        if (wanted.Body != shown.Body) Load(StandCharacterHelper.GetStandCharacterBodyPath(wanted.Body), sprite => body = sprite);
        if (wanted.Face != shown.Face)
            foreach (var blink in Enum.GetValues<Blinks>())
            {
                Load(StandCharacterHelper.GetStandCharacterEyePath(wanted.Face, blink), sprite => eyes[GetKey(blink)] = sprite);
                Load(StandCharacterHelper.GetStandCharacterMouthPath(wanted.Face, blink), sprite => mouths[GetKey(blink)] = sprite);
            }
        if (wanted.Option != shown.Option && wanted.Option.Length > 0)
            Load(StandCharacterHelper.GetStandCharacterOptionPath(wanted.Option), sprite => option = sprite);
        foreach (var load in loads) yield return load;
        if (request != requests) yield break;

        if (eyes.Values.Concat(mouths.Values).All(static sprite => sprite is null)) wanted.Face = shown.Face;
        if (wanted.Body != shown.Body) bodyRenderer.Sprite = body;
        if (wanted.Face != shown.Face)
        {
            Show(eye, eyes);
            Show(mouth, mouths);
            eye.ImageTimeline = [.. eyeOrder.Select((blink, i) => new TimeKeyPair { Sec = i * eyeInterval, Key = GetKey(blink) })];
        }
        if (wanted.Option != shown.Option) optionRenderer.Sprite = option;
        shown = wanted;
        SetVisible(true);

        void Load(string path, Action<Sprite?> onLoaded) => loads.Add(StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync(path, onLoaded)));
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

    /// <summary>When she blinks next; a negative time leaves it to chance.</summary>
    public void SetEyeTimer(float time) => eyeBlinkTimer = time >= 0 ? time : eyeMinSec + (float)Game.Random.NextDouble() * (eyeMaxSec - eyeMinSec);

    public void Update()
    {
        if (!EyeBlinkEnable) return;
        eyeBlinkTimer -= Game.Time.Delta;
        if (eyeBlinkTimer > 0 || eye.IsPlaying) return;
        eye.Play();
        SetEyeTimer(-1);
    }

    protected override void OnStart() => SetEyeTimer(-1);

    /// <summary>Who was hidden in the middle of a blink or a word goes on with it.</summary>
    protected override void OnEnable()
    {
        eye.Resume();
        mouth.Resume();
    }

    private static void Show(SpriteBlink part, Dictionary<string, Sprite?> sprites)
    {
        part.Sprites = [.. sprites.Select(static pair => new SpriteSelector.SpritePair(pair.Key, pair.Value))];
        part.SelectedKey = GetKey(Blinks.Default);
    }

    private void ShowResting() => mouth.SelectedKey = GetKey(Blinks.Default);

    private void SetVisible(bool value) => bodyRenderer.Enabled = eye.SpriteEnabled = mouth.SpriteEnabled = optionRenderer.Enabled = value;
}
