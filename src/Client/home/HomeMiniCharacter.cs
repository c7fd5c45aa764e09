using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A small idol on the home screen. She waits, walks a little and waits again. When the player taps her, she answers.</summary>
public sealed class HomeMiniCharacter : MiniCharacter
{
    private const float UnitsPerSecond = 60;

    /// <summary>Minimum duration of a walk, in seconds. A shorter one would look like a jerk.</summary>
    private const float ShortestWalkSeconds = 0.5f;

    /// <summary>Minimum and maximum time in seconds that the idol waits between two walks.</summary>
    [FromScene] private float autoMinTime = 3, autoMaxTime = 5;

    /// <summary>The left and the right limit for the idol's walks. She turns round before she crosses one of them.</summary>
    [FromScene] private Transform limitLeftUpPosition = null!, limitRightDownPosition = null!;

    /// <summary>Template of the idol's speech balloon, and the object in which the balloon is created.</summary>
    [FromScene] private Template talkObject = null!;
    [FromScene] private SceneObject talkObjectGroup = null!;

    /// <summary>Template of the shadow at the idol's feet.</summary>
    [FromScene] private Template? shadow;

    /// <summary>The area in which the idol can be tapped.</summary>
    [FromScene] private Image image = null!;

    /// <summary>Minimum duration of the idol's answer to a tap, in seconds.</summary>
    [FromScene] private float waitTime = 4;

    /// <summary>
    /// For each walk, a random number between these two is chosen. Negative numbers lead to the left, and larger ones make the walk longer.
    /// </summary>
    [FromScene] private int minMoveValue = 20, maxMoveValue = 20;

    /// <summary>
    /// Duration of a walk, in seconds for each unit of the number chosen between <see cref="minMoveValue"/> and <see cref="maxMoveValue"/>.
    /// </summary>
    [FromScene] private float moveSpeed = 0.05f;

    /// <summary>How long the idol waits before her next walk, and how long she has already waited, in seconds.</summary>
    private float autoMoveTime, elapsedTime;
    private string characterId = "";
    private bool isLeft = true;

    /// <summary>The step in which the idol waits and walks, and the one in which she answers a tap.</summary>
    private Step? autoMoveRoutine, motionRoutine;
    private Action? onMove;
    private HomeMiniCharacterTalk? miniCharacterTalk;
    private MotionList? motionList;
    private MotionStruct? motionStruct;

    /// <summary>Raised when the idol starts to speak.</summary>
    public event Action<HomeMiniCharacter>? OnTalk;

    /// <summary>Whether the idol's model is loaded, so that she can walk.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Loads the idol's model. If the dress can't be loaded, the idol doesn't appear.</summary>
    /// <param name="record">The idol's id, dress and motions.</param>
    /// <param name="onMove">Called in each frame in which the idol walks.</param>
    public IEnumerator SetUpCharacter(MiniCharacterStruct record, Action? onMove)
    {
        yield return SetLoadCharacterAsset(record.DressId, true);
        if (Character is not { } model) yield break;
        (this.onMove, motionList, characterId) = (onMove, record.MotionList, record.CharacterId);
        model.Transform.Scale = Transform.Scale * ScreenHelper.CanvasSpriteScale;
        yield return MiniCharacterHelper.LoadCharacterContoroller(record.DressId, MiniCharacterHelper.HomeMotion, SetLoadedCharacterController);
        miniCharacterTalk = talkObject.Create<HomeMiniCharacterTalk>(talkObjectGroup);
        miniCharacterTalk.SetTalkFrameImage(characterId);
        IsInitialized = true;
        image.TouchTarget = motionList?.ListData.Count > 0;
    }

    /// <summary>Lets the idol wait and walk in turns, unless she already does or is still answering a tap.</summary>
    public void StartAutoMove()
    {
        if (!IsInitialized || autoMoveRoutine is { HasEnded: false } || motionRoutine is { HasEnded: false }) return;
        WaitForNextWalk();
        autoMoveRoutine = StartStep(AutoMove());
    }

    /// <summary>Closes the idol's speech balloon. Her voice and motion continue.</summary>
    public void CloseBalloon() => miniCharacterTalk?.PlayOutAnimation();

    public void OnClickCharacter()
    {
        if (InputService.Instance.IsLocked || motionList is not { ListData.Count: > 0 }) return;
        StartStep(Answer(motionList.ListData));
    }

    protected override void LoadedModel(Template? template, bool worldPositionStays)
    {
        if (template is not null) shadow?.Create(Object);
        base.LoadedModel(template, worldPositionStays);
    }

    private static float RandomBetween(float from, float to) => from + (to - from) * Game.Random.NextSingle();

    private void WaitForNextWalk() => (autoMoveTime, elapsedTime) = (RandomBetween(autoMinTime, autoMaxTime), 0);

    private IEnumerator AutoMove()
    {
        while (true)
        {
            for (; elapsedTime <= autoMoveTime; elapsedTime += Game.Time.Delta) yield return null;
            var moveX = RandomBetween(minMoveValue, maxMoveValue);
            if (moveX < 0 != isLeft) TurnRound();
            PlayMotion(MiniCharacterHelper.walkAnimationName);
            for (var left = MathF.Max(MathF.Abs(moveX) * moveSpeed, ShortestWalkSeconds); left > 0; left -= Game.Time.Delta)
            {
                // A frame may last longer than the walk, for example when the computer wakes up.
                Walk(UnitsPerSecond * MathF.Min(Game.Time.Delta, left));
                yield return null;
            }
            PlayMotion(MiniCharacterHelper.waitAnimationName);
            WaitForNextWalk();
        }
    }

    private void Walk(float distance)
    {
        var place = Transform.LocalPosition;
        if (isLeft ? place.X - distance < limitLeftUpPosition.LocalPosition.X : place.X + distance > limitRightDownPosition.LocalPosition.X) TurnRound();
        Transform.LocalPosition = place with { X = place.X + (isLeft ? -distance : distance) };
        onMove?.Invoke();
    }

    private void TurnRound()
    {
        var model = Character!.Transform;
        model.Rotation = MiniCharacterHelper.FlipDirection(model);
        isLeft = !isLeft;
    }

    /// <summary>Answers a tap with a random motion and voice line. Interrupts the idol's walk or her previous answer.</summary>
    private IEnumerator Answer(List<MotionStruct> motions)
    {
        using var input = InputService.Instance.ScopeLock();
        autoMoveRoutine?.Stop();
        motionRoutine?.Stop();
        ClearAttachments();
        PlayMotion(MiniCharacterHelper.waitAnimationName);
        WaitForNextWalk();
        motionStruct = motions.RandomGet()!;
        yield return Attach(motionStruct);
        motionRoutine = StartStep(Show(motionStruct));
    }

    /// <summary>Plays the idol's answer to a tap: speech balloon, motion and voice. Afterwards she waits and walks again.</summary>
    private IEnumerator Show(MotionStruct motion)
    {
        OnTalk?.Invoke(this);
        miniCharacterTalk!.LeanTo(isLeft: Transform.LocalPosition.X > 0);
        miniCharacterTalk.SetTalk(motion.Text);
        miniCharacterTalk.PlayInAnimation();
        PlayBiginingMotion(motion.MotionId);
        CharacterVoiceService.Instance.Play(motion.VoiceId, int.Parse(characterId));
        yield return Wait.Seconds(waitTime);
        // If the animator doesn't have this motion, it isn't playing, and waiting for its end would take forever.
        if (Character!.Get<Animator>() is { } animator && AnimationHelper.IsPlayAnimation(animator, motion.MotionId))
            yield return AnimationHelper.WaitEndAnimation(animator, motion.MotionId);
        ClearAttachments();
        PlayBiginingMotion(MiniCharacterHelper.waitAnimationName);
        miniCharacterTalk.PlayOutAnimation();
        autoMoveRoutine = StartStep(AutoMove());
    }

    /// <summary>Loads the emotion signs, items and particles that belong to the motion.</summary>
    private IEnumerator Attach(MotionStruct motion)
    {
        foreach (var attachment in AttachmentsIn(motion.EmotionList)) yield return SetLoadCharacterEmotion(attachment.Id, attachment.AttachPoint, false);
        foreach (var attachment in AttachmentsIn(motion.ItemList)) yield return SetLoadCharacterItem(attachment.Id, attachment.AttachPoint, false);
        foreach (var attachment in AttachmentsIn(motion.ParticleList)) yield return SetLoadCharacterParticle(attachment.Id, attachment.AttachPoint, false);
    }

    private void ClearAttachments()
    {
        foreach (var attachment in AttachmentsIn(motionStruct?.EmotionList)) ClearEmotionAttach(attachment.AttachPoint);
        foreach (var attachment in AttachmentsIn(motionStruct?.ItemList)) ClearItem(attachment.AttachPoint);
        foreach (var attachment in AttachmentsIn(motionStruct?.ParticleList)) ClearParticle(attachment.AttachPoint);
        motionStruct = null;
    }

    private static IEnumerable<MotionAttachStruct> AttachmentsIn(MotionAttachList? list) =>
        list?.ListData.Where(static attachment => APIHelper.IsSettingId(attachment.Id)) ?? [];
}
