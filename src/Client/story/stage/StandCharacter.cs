using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A standing idol, composed of pictures of her body, eyes and mouth, and of what lies over her face, such as tears. She blinks by herself.
/// </summary>
public sealed class StandCharacter : Component, IUpdate
{
    /// <summary>The pictures of a blink, in the order in which they are shown.</summary>
    private static readonly Blinks[] eyeOrder = [Blinks.Open, Blinks.Close, Blinks.Split_1, Blinks.Open];

    [FromScene] private SpriteRenderer bodyRenderer = null!, optionRenderer = null!;
    [FromScene] private SpriteBlink eye = null!, mouth = null!;

    /// <summary>Shortest and longest time between two blinks, and time between the pictures of a blink. In seconds.</summary>
    [FromScene] private float eyeMinSec = 1, eyeMaxSec = 5, eyeInterval = 0.05f;
    private float eyeBlinkTimer;
    private (int Body, int Face, string Option) shown = (0, 0, "");

    /// <summary>Number of calls of <see cref="SetupCharacter"/>. Only the latest call shows its pictures.</summary>
    private int requests;

    /// <summary>Id of the body that was requested last. Its picture may still be loading.</summary>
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

    /// <summary>Whether the mouth may move. Switching it off only stops the current movement: the next spoken line moves the mouth again.</summary>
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
    /// Loads the pictures that differ from the current ones, then shows all of them at once. A missing body is not shown; if the whole face is
    /// missing, the previous one stays. A later call replaces this one.
    /// </summary>
    /// <param name="bodyId">Id of the body; 0 keeps the current one.</param>
    /// <param name="faceId">Id of the facial expression; 0 keeps the current one.</param>
    /// <param name="optionPath">Path of a picture over the face, such as tears; empty for none.</param>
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

    /// <summary>Moves the idol's mouth to a spoken line that has just started.</summary>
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

    /// <summary>Sets the seconds until the next blink. A negative value means a random time.</summary>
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

    /// <summary>Continues a blink or a mouth movement that was interrupted when the idol was hidden.</summary>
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
