using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows, moves, animates and hides the idols on the stage of a story.</summary>
public sealed class ScenarioCharacterManager : Component, IScenarioTalkManager
{
    /// <summary>Layers of an idol's animations: one for her own motions, one for stepping forward when she speaks.</summary>
    public const int AnimationLayer = 0, AddAnimationLayer = 1;

    private const string None = nameof(ScenarioAnimation.Type.None), ZoomIn = nameof(ScenarioAnimation.Type.ZoomIn),
        ZoomOut = nameof(ScenarioAnimation.Type.ZoomOut);

    private readonly ScenarioSnapshots<OrderedDictionary<string, CharacterLog>> logs = new(static last => new(last));
    private readonly OrderedDictionary<string, ScenarioCharacter> characters = [];
    private readonly List<Action> fadeCompleteEvent = [];

    /// <summary>Idols that will fade in as soon as they have been loaded. A fade that is already running is paused for them.</summary>
    private readonly HashSet<ScenarioCharacter> awaited = [];

    [FromScene] private ScenarioClickedSkipManager skipManager = null!;
    [FromScene] private StandCharacterManager standCharacterManager = null!;
    [FromScene] private Template scenarioCharacterTemplate = null!;

    /// <summary>Scale of an idol whose size is 100 % in the script.</summary>
    [FromScene] private float defaultScale = 1;
    private Tween fadeTween;

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands =>
    [
        new("ShowCharacter", new(CommandShowCharacter, BackLog, LoadShowCharacter)),
        new("HideCharacter", new(CommandHideCharacter, BackLog)),
        new("MoveCharacter", new(CommandMoveCharacter, BackLog)),
        new("ZoomCharacter", new(CommandZoomCharacter, BackLog)),
        new("AnimationCharacter", new(CommandAnimationCharacter, BackLog)),
    ];

    public Vector3 DefaultScale => new(defaultScale);

    public ScenarioCharacter? GetCharacter(string key) => characters.GetValueOrDefault(key);

    public IReadOnlyCollection<ScenarioCharacter> GetCharacters() => characters.Values;

    public void Reset()
    {
        DestroyAll();
        logs.Clear();
    }

    public IEnumerator LoadTalk(ScenarioTalk talk)
    {
        yield return LoadFace(talk.FaceId);
        yield return LoadOption(talk.OptionPath);
    }

    /// <summary>Moves the speaker of a page forward, and the previous speaker back. An idol who is alone on the stage stays forward.</summary>
    public void BeginTalk(int index, ScenarioTalk talk)
    {
        var now = logs.Add(index);
        var speaker = GetCharacter(talk.Key);
        if (speaker is not null && talk.FaceId != 0)
        {
            now[talk.Key] = now[talk.Key] with { FaceId = talk.FaceId, OptionPath = talk.OptionPath };
            speaker.ChangeFace(talk.FaceId, talk.OptionPath);
        }
        foreach (var (key, other) in characters)
        {
            if (characters.Count <= 1 || other == speaker || other.GetCurrentAnimation(AddAnimationLayer) != ZoomIn) continue;
            now[key] = now[key] with { AddAnimationType = ZoomOut };
            other.PlayAnimation(ZoomOut, false, AddAnimationLayer);
        }
        if (speaker is null) return;
        var forward = talk.Animation == None ? None : ZoomIn;
        now[talk.Key] = now[talk.Key] with { AddAnimationType = forward };
        speaker.PlayAnimation(forward, false, AddAnimationLayer);
        if (talk.Animation is ZoomIn or ZoomOut) return;
        now[talk.Key] = now[talk.Key] with { AnimationType = talk.Animation };
        speaker.PlayAnimation(talk.Animation, false, AnimationLayer);
    }

    public void EndTalk()
    {
        foreach (var character in characters.Values) character.StopLipSync();
    }

    public void BackTalk(int index) => BackLog(index);

    /// <summary>Returns a smaller z for idols nearer to the middle of the stage, so that they are drawn in front of the others.</summary>
    private static float GetPositionZ(float x) => Math.Clamp(MathF.Abs(x) / (ScreenHelper.ScreenWidthBase * 0.5f), 0, 1);

    private static IEnumerator LoadBody(int bodyId)
    {
        if (bodyId != 0) yield return Load(StandCharacterHelper.GetStandCharacterBodyPath(bodyId));
    }

    private static IEnumerator LoadFace(int faceId)
    {
        if (faceId == 0) yield break;
        foreach (var blink in Enum.GetValues<Blinks>())
        {
            yield return Load(StandCharacterHelper.GetStandCharacterEyePath(faceId, blink));
            yield return Load(StandCharacterHelper.GetStandCharacterMouthPath(faceId, blink));
        }
    }

    private static IEnumerator LoadOption(string optionPath)
    {
        if (optionPath.Length > 0) yield return Load(StandCharacterHelper.GetStandCharacterOptionPath(optionPath));
    }

    /// <summary>Loads a picture into memory, so that a later command can show it without delay.</summary>
    private static IEnumerator Load(string path) => AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(path, static _ => { });

    private IEnumerator LoadShowCharacter(List<string> parameters)
    {
        yield return LoadBody(ScenarioHelper.GetInt(parameters, 1, 0, nameof(LoadShowCharacter)));
        yield return LoadFace(ScenarioHelper.GetInt(parameters, 2, 0, nameof(LoadShowCharacter)));
        yield return LoadOption(ScenarioHelper.GetString(parameters, 6, "", nameof(LoadShowCharacter)));
    }

    private IScenarioCommanded? CommandShowCharacter(int index, List<string> parameters, bool skip)
    {
        var look = new CharacterLog
        {
            BodyId = ScenarioHelper.GetInt(parameters, 1, null, nameof(CommandShowCharacter)),
            FaceId = ScenarioHelper.GetInt(parameters, 2, null, nameof(CommandShowCharacter)),
            OptionPath = ScenarioHelper.GetString(parameters, 6, "", nameof(CommandShowCharacter)),
            Scale = DefaultScale,
        };
        var key = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandShowCharacter));
        var milliseconds = ScenarioHelper.GetInt(parameters, 3, 0, nameof(CommandShowCharacter));
        var x = ScenarioHelper.GetInt(parameters, 4, 0, nameof(CommandShowCharacter));
        look = look with { Position = new(x, ScenarioHelper.GetInt(parameters, 5, 0, nameof(CommandShowCharacter)), GetPositionZ(x)) };

        // Pauses a fade that is already running. It starts anew when this idol has been loaded, so that all idols fade together.
        if (milliseconds != 0 && fadeTween.IsRunning) standCharacterManager.PauseResetFade(fadeTween);
        var now = logs.Add(index);
        // An idol who is already on the stage keeps her position and size. Only her dress, pose and face change.
        if (characters.TryGetValue(key, out var character))
        {
            now[key] = now[key] with { BodyId = look.BodyId, FaceId = look.FaceId, OptionPath = look.OptionPath };
            if (milliseconds != 0) awaited.Add(character);
            character.SetupCharacter(look, () => FadeIn(character));
        }
        else
        {
            now[key] = look;
            character = Create(key, look, FadeIn, milliseconds != 0);
        }
        return new ScenarioLoadingCommanded<StandCharacter> { LoadingObject = character.Character, CommandSkip = skip };

        void FadeIn(ScenarioCharacter character)
        {
            if (milliseconds == 0 || !awaited.Remove(character) || !IsOnStage(character)) return;
            SetLayer(character, StandCharacterManager.StandCharacterEffectLayerName);
            FadeEffect(milliseconds, true, () =>
            {
                if (IsOnStage(character)) SetLayer(character, StandCharacterManager.StandCharacterLayerName);
            });
        }
    }

    /// <summary>
    /// Hides the idol with the given key, or all idols if it is empty. Another idol can get the key at once, even while the old one is fading out.
    /// </summary>
    private IScenarioCommanded? CommandHideCharacter(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, "", nameof(CommandHideCharacter));
        var milliseconds = ScenarioHelper.GetInt(parameters, 1, 0, nameof(CommandHideCharacter));
        string[] keys = key.Length == 0 ? [.. characters.Keys] : characters.ContainsKey(key) ? [key] : [];
        if (key.Length > 0 && keys.Length == 0) return null;
        var now = logs.Add(index);
        List<ScenarioCharacter> leaving = [];
        foreach (var each in keys)
        {
            leaving.Add(characters[each]);
            characters.Remove(each);
            now.Remove(each);
        }
        if (milliseconds == 0)
        {
            foreach (var character in leaving) Destroy(character);
            return null;
        }
        foreach (var character in leaving) SetLayer(character, StandCharacterManager.StandCharacterEffectLayerName);
        FadeEffect(milliseconds, false, () =>
        {
            foreach (var character in leaving) Destroy(character);
        });
        return skipManager.Wait(milliseconds / 1000f, true);
    }

    private IScenarioCommanded? CommandMoveCharacter(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandMoveCharacter));
        if (GetCharacter(key) is not { } character) return null;
        // If the script leaves a coordinate out, the idol keeps the one of her target position, even if she is still moving there.
        var from = logs.Last![key].Position;
        var x = ScenarioHelper.GetInt(parameters, 1, (int)from.X, nameof(CommandMoveCharacter));
        var to = new Vector3(x, ScenarioHelper.GetInt(parameters, 2, (int)from.Y, nameof(CommandMoveCharacter)), GetPositionZ(x));
        var seconds = ScenarioHelper.GetInt(parameters, 3, 0, nameof(CommandMoveCharacter)) / 1000f;
        var ease = ScenarioHelper.GetEnum<EaseType>(parameters, 4, EaseType.linear, nameof(CommandMoveCharacter));
        skipManager.Move(character.Transform, to, seconds, ease);
        var now = logs.Add(index);
        now[key] = now[key] with { Position = to };
        return null;
    }

    private IScenarioCommanded? CommandZoomCharacter(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandZoomCharacter));
        var width = ScenarioHelper.GetInt(parameters, 1, null, nameof(CommandZoomCharacter));
        var height = ScenarioHelper.GetInt(parameters, 2, width, nameof(CommandZoomCharacter));
        var seconds = ScenarioHelper.GetInt(parameters, 3, 0, nameof(CommandZoomCharacter)) / 1000f;
        var ease = ScenarioHelper.GetEnum<EaseType>(parameters, 4, EaseType.linear, nameof(CommandZoomCharacter));
        var keepsHeight = ScenarioHelper.GetBool(parameters, 5, false, nameof(CommandZoomCharacter));
        if (GetCharacter(key) is not { } character) return null;
        var now = logs.Add(index);
        var scale = new Vector3(width / 100f, height / 100f, 1) * defaultScale;
        if (keepsHeight)
        {
            // Her y position is scaled too, so that the part of her at y = 0 stays there.
            var (place, tall) = (now[key].Position, now[key].Scale.Y);
            var to = place with { Y = tall == 0 ? place.Y : scale.Y * place.Y / tall };
            skipManager.Move(character.Transform, to, seconds, ease);
            now[key] = now[key] with { Position = to };
        }
        skipManager.Scale(character.Transform, scale, seconds, ease);
        now[key] = now[key] with { Scale = scale };
        return null;
    }

    private IScenarioCommanded? CommandAnimationCharacter(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandAnimationCharacter));
        var state = ScenarioHelper.GetString(parameters, 1, nameof(ScenarioAnimation.Type.Shake), nameof(CommandAnimationCharacter));
        if (GetCharacter(key) is not { } character) return null;
        character.PlayAnimation(state, false, AnimationLayer);
        var now = logs.Add(index);
        now[key] = now[key] with { AnimationType = state };
        return null;
    }

    private void BackLog(int index)
    {
        if (logs.Back(index) is not { } last)
        {
            DestroyAll();
            return;
        }
        foreach (var key in characters.Keys.Except(last.Keys).ToArray()) Destroy(key);
        foreach (var (key, log) in last.ToArray())
        {
            if (characters.TryGetValue(key, out var character))
            {
                (character.Transform.Position, character.Transform.Scale) = (log.Position, log.Scale);
                character.SetupCharacter(log);
                // An idol who is still on the stage steps back to her place: the page that is then shown again moves its speaker forward.
                last[key] = log with { AddAnimationType = None };
                character.PlayAnimation(log.AnimationType, true, AnimationLayer);
                character.PlayAnimation(None, true, AddAnimationLayer);
            }
            else
            {
                // A recreated idol gets the state of the snapshot, which may be the step forward of a speaker. If she doesn't speak on the page that
                // is shown next, that page moves her back, unless she is alone.
                character = Create(key, log, null, false);
                character.PlayAnimation(log.AnimationType, true, AnimationLayer);
                character.PlayAnimation(log.AddAnimationType, true, AddAnimationLayer);
            }
        }
    }

    private ScenarioCharacter Create(string key, CharacterLog log, Action<ScenarioCharacter>? onLoaded, bool fades)
    {
        var character = scenarioCharacterTemplate.Create<ScenarioCharacter>(standCharacterManager.Object);
        (character.Transform.Position, character.Transform.Scale) = (log.Position, log.Scale);
        characters[key] = character;
        if (fades) awaited.Add(character);
        character.CreateCharacter(standCharacterManager, log, () => onLoaded?.Invoke(character));
        return character;
    }

    /// <summary>
    /// Fades the idols on the effect layer. If a fade is already running, the new idols join it: it restarts, but keeps its direction. So an idol who
    /// is hidden while another one fades in also fades in, and disappears at the end. Scripts have to wait for the end of the first fade.
    /// </summary>
    private void FadeEffect(int milliseconds, bool isFadeIn, Action onComplete)
    {
        fadeCompleteEvent.Add(onComplete);
        if (fadeTween.IsRunning)
        {
            standCharacterManager.ResumeResetFade(fadeTween, milliseconds / 1000f);
            return;
        }
        fadeTween = skipManager.GetTween();
        standCharacterManager.FadeEffect(fadeTween, milliseconds / 1000f, isFadeIn, () =>
        {
            Action[] ended = [.. fadeCompleteEvent];
            fadeCompleteEvent.Clear();
            foreach (var action in ended) action();
        });
    }

    private void Destroy(string key)
    {
        if (characters.Remove(key, out var character)) Destroy(character);
    }

    private void Destroy(ScenarioCharacter character)
    {
        if (character.IsDestroyed) return;
        character.Object.Destroy();
        // A paused fade may have been waiting for this idol. If it waits for no other one, it continues.
        if (awaited.Remove(character) && awaited.Count == 0 && fadeTween.IsPaused) fadeTween.Resume();
    }

    private void DestroyAll()
    {
        foreach (var key in characters.Keys.ToArray()) Destroy(key);
    }

    private bool IsOnStage(ScenarioCharacter character) => !character.IsDestroyed && characters.Values.Contains(character);

    private static void SetLayer(ScenarioCharacter character, string layer) => LayerHelper.SetLayerChild(character.Transform, Layers.Of(layer));
}
