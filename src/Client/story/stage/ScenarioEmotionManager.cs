using System.Numerics;

namespace Tivane;

/// <summary>Shows an idol's emotions as symbols in balloons beside her head.</summary>
public sealed class ScenarioEmotionManager : Component, IScenarioTalkManager, IUpdate
{
    /// <summary>Last animator state of a balloon. A balloon in this state is removed.</summary>
    private const string emotionEndStateName = "End";

    private readonly List<Animator> emotions = [];

    [FromScene] private ScenarioClickedSkipManager skipManager = null!;

    /// <summary>Positions of balloons relative to an idol: for idols on the left half of the stage, and for those on the right half.</summary>
    [FromScene] private Vector2 leftCharacterOffset, rightCharacterOffset;
    [FromScene] private EmotionContext[] emotionContexts = [];

    public void Reset() => StopEmotionAll();

    public void BeginTalk(int index, ScenarioTalk talk)
    {
        if (talk.EmotionId != 0 && talk.Key.Length > 0) PlayEmotion(talk.EmotionId, talk.Key);
    }

    public void PlayEmotion(int emotionId, string characterKey)
    {
        if (ScenarioPlayer.Instance.Manager<ScenarioCharacterManager>()?.GetCharacter(characterKey) is not { } character) return;
        var isRight = character.Transform.WorldPosition.X > 0;
        PlayEmotion(emotionId, new(isRight ? rightCharacterOffset : leftCharacterOffset, 0), isRight, character.EmotionRoot);
    }

    /// <param name="emotionId">Id of the balloon. An unknown id is ignored.</param>
    /// <param name="position">Added to the position that the balloon has in its template.</param>
    /// <param name="flip">Whether the balloon is placed on the idol's other side. It is also mirrored if its picture has a direction.</param>
    /// <param name="parent">The object with which the balloon moves.</param>
    public void PlayEmotion(int emotionId, Vector3 position, bool flip, SceneObject parent)
    {
        if (Array.Find(emotionContexts, kind => kind.EmotionId == emotionId) is not { } context) return;
        var balloon = context.Template.Create(parent);
        var (place, side) = (balloon.Transform, flip ? -1 : 1);
        place.Position = place.Position * new Vector3(side, 1, 1) + position;
        if (context.Flip) place.Scale *= new Vector3(side, 1, 1);
        var animator = balloon.Get<Animator>()!;
        emotions.Add(animator);
        skipManager.AddSkipAnimator(animator, emotionEndStateName);
    }

    public void StopEmotionAll()
    {
        foreach (var balloon in emotions)
            if (balloon.Exists()) balloon.Object.Destroy();
        emotions.Clear();
    }

    public void Update()
    {
        for (var i = emotions.Count - 1; i >= 0; i--)
        {
            if (emotions[i].Exists() && !emotions[i].IsPlaying(emotionEndStateName)) continue;
            if (emotions[i].Exists()) emotions[i].Object.Destroy();
            emotions.RemoveAt(i);
        }
    }

    /// <summary>A kind of balloon, for example a heart or a note.</summary>
    public sealed class EmotionContext
    {
        public int EmotionId;
        public Template Template = null!;

        /// <summary>Whether the balloon's picture has a direction. It is then mirrored for idols on the right half of the stage.</summary>
        public bool Flip;
    }
}
