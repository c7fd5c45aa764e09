using System.Numerics;

namespace Tivane;

/// <summary>Shows what an idol feels in a balloon beside her.</summary>
public sealed class ScenarioEmotionManager : Component, IScenarioTalkManager, IUpdate
{
    /// <summary>Where a balloon's animator arrives when it is over.</summary>
    private const string emotionEndStateName = "End";

    private readonly List<Animator> emotions = [];

    [FromScene] private ScenarioClickedSkipManager skipManager = null!;

    /// <summary>Where balloons lie beside whoever stands on the left half, and on the right one.</summary>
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

    /// <param name="emotionId">Nothing happens for one that isn't there.</param>
    /// <param name="position">Added to the balloon's own.</param>
    /// <param name="flip">It lies on the other side, and is mirrored if it has a direction.</param>
    /// <param name="parent">What it moves with.</param>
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

    /// <summary>A kind of balloon.</summary>
    public sealed class EmotionContext
    {
        public int EmotionId;
        public Template Template = null!;

        /// <summary>It has a direction, and is mirrored on the right half.</summary>
        public bool Flip;
    }
}
