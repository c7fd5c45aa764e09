using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A small idol who lives at home. She waits, strolls a little and waits again; whoever taps her gets an answer.</summary>
public sealed class HomeMiniCharacter : MiniCharacter
{
    private const float UnitsPerSecond = 60;

    /// <summary>A walk that ends sooner looks like a jerk.</summary>
    private const float ShortestWalkSeconds = 0.5f;

    [FromScene] private float autoMinTime = 3, autoMaxTime = 5;

    /// <summary>She turns round before she passes one of them.</summary>
    [FromScene] private Transform limitLeftUpPosition = null!, limitRightDownPosition = null!;

    /// <summary>Her balloon, and where it is placed.</summary>
    [FromScene] private Template talkObject = null!;
    [FromScene] private SceneObject talkObjectGroup = null!;

    /// <summary>Lies at her feet.</summary>
    [FromScene] private Template? shadow;

    /// <summary>Where she can be touched.</summary>
    [FromScene] private Image image = null!;

    /// <summary>How many seconds her answer lasts at least.</summary>
    [FromScene] private float waitTime = 4;

    /// <summary>How far she may go at once; to the left what is below 0.</summary>
    [FromScene] private int minMoveValue = 20, maxMoveValue = 20;

    /// <summary>Seconds for one of these.</summary>
    [FromScene] private float moveSpeed = 0.05f;
    private float autoMoveTime, elapsedTime;
    private string characterId = "";
    private bool isLeft = true;
    private Step? autoMoveRoutine, motionRoutine;
    private Action? onMove;
    private HomeMiniCharacterTalk? miniCharacterTalk;
    private MotionList? motionList;
    private MotionStruct? motionStruct;

    /// <summary>She begins to speak.</summary>
    public event Action<HomeMiniCharacter>? OnTalk;

    /// <summary>She stands there, and can begin to walk.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Without her dress she stays away.</summary>
    /// <param name="record">Who she is.</param>
    /// <param name="onMove">Called whenever she has walked a bit.</param>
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

    /// <summary>She begins to stroll, unless she does so already or still answers somebody.</summary>
    public void StartAutoMove()
    {
        if (!IsInitialized || autoMoveRoutine is { HasEnded: false } || motionRoutine is { HasEnded: false }) return;
        WaitForNextWalk();
        autoMoveRoutine = StartStep(AutoMove());
    }

    /// <summary>Her balloon closes; what she does goes on.</summary>
    public void Hush() => miniCharacterTalk?.PlayOutAnimation();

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

    private static float Between(float from, float to) => from + (to - from) * Game.Random.NextSingle();

    private void WaitForNextWalk() => (autoMoveTime, elapsedTime) = (Between(autoMinTime, autoMaxTime), 0);

    private IEnumerator AutoMove()
    {
        while (true)
        {
            for (; elapsedTime <= autoMoveTime; elapsedTime += Game.Time.Delta) yield return null;
            var moveX = Between(minMoveValue, maxMoveValue);
            if (moveX < 0 != isLeft) TurnRound();
            PlayMotion(MiniCharacterHelper.walkAnimationName);
            for (var left = MathF.Max(MathF.Abs(moveX) * moveSpeed, ShortestWalkSeconds); left > 0; left -= Game.Time.Delta)
            {
                Walk(UnitsPerSecond * Game.Time.Delta);
                yield return null;
            }
            PlayMotion(MiniCharacterHelper.waitAnimationName);
            WaitForNextWalk();
        }
    }

    private void Walk(float way)
    {
        var place = Transform.LocalPosition;
        if (isLeft ? place.X - way < limitLeftUpPosition.LocalPosition.X : place.X + way > limitRightDownPosition.LocalPosition.X) TurnRound();
        Transform.LocalPosition = place with { X = place.X + (isLeft ? -way : way) };
        onMove?.Invoke();
    }

    private void TurnRound()
    {
        var model = Character!.Transform;
        model.Rotation = MiniCharacterHelper.FlipDirection(model);
        isLeft = !isLeft;
    }

    /// <summary>Whatever she does gives way to it, another answer too.</summary>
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

    private IEnumerator Show(MotionStruct motion)
    {
        OnTalk?.Invoke(this);
        miniCharacterTalk!.LeanTo(isLeft: Transform.LocalPosition.X > 0);
        miniCharacterTalk.SetTalk(motion.Text);
        miniCharacterTalk.PlayInAnimation();
        PlayBiginingMotion(motion.MotionId);
        CharacterVoiceService.Instance.Play(motion.VoiceId, int.Parse(characterId));
        yield return Wait.Seconds(waitTime);
        // A motion that she does not know has no end.
        if (Character!.Get<Animator>() is { } animator && AnimationHelper.IsPlayAnimation(animator, motion.MotionId))
            yield return AnimationHelper.WaitEndAnimation(animator, motion.MotionId);
        ClearAttachments();
        PlayBiginingMotion(MiniCharacterHelper.waitAnimationName);
        miniCharacterTalk.PlayOutAnimation();
        autoMoveRoutine = StartStep(AutoMove());
    }

    private IEnumerator Attach(MotionStruct motion)
    {
        foreach (var thing in Things(motion.EmotionList)) yield return SetLoadCharacterEmotion(thing.Id, thing.AttachPoint, false);
        foreach (var thing in Things(motion.ItemList)) yield return SetLoadCharacterItem(thing.Id, thing.AttachPoint, false);
        foreach (var thing in Things(motion.ParticleList)) yield return SetLoadCharacterParticle(thing.Id, thing.AttachPoint, false);
    }

    private void ClearAttachments()
    {
        foreach (var thing in Things(motionStruct?.EmotionList)) ClearEmotionAttach(thing.AttachPoint);
        foreach (var thing in Things(motionStruct?.ItemList)) ClearItem(thing.AttachPoint);
        foreach (var thing in Things(motionStruct?.ParticleList)) ClearParticle(thing.AttachPoint);
        motionStruct = null;
    }

    private static IEnumerable<MotionAttachStruct> Things(MotionAttachList? list) =>
        list?.ListData.Where(static thing => APIHelper.IsSettingId(thing.Id)) ?? [];
}
