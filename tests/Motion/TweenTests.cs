/*
 * Checks the life of tweens and tween sequences: start, update, pause, repeat, completion,
 * cancellation and the loss of their target. Tests create tweens through Loop.Tweens, let time
 * pass with Frames, and then compare the numbers collected in values and completed. Most expected
 * values follow from elapsed time divided by duration, applied between start and target. A tween
 * is held as a handle or looked up by its id, and both ways must stay harmless once it has ended.
 */
using System.Collections;
using System.Numerics;

namespace Tivane.Tests.Motion;

public sealed class TweenTests : GameTest
{
    private readonly List<float> values = [];
    private readonly Transform place;
    private int completed;

    public TweenTests() => place = new SceneObject("Card", Scene).Transform;

    /// <summary>
    /// Counts from 0 to 100, so with the default duration a recorded value is the percentage of a
    /// second that has passed. Recording starts with the first update and not with this call, which
    /// is why a counter cancelled before any frame leaves values untouched.
    /// </summary>
    private Tween Counter(float seconds = 1) => Loop.Tweens.Create().Value(0, 100, seconds).OnUpdate(Record).OnComplete(() => completed++);

    /// <summary>
    /// Rounding removes float noise, so that tests can compare whole lists exactly.
    /// </summary>
    private void Record(float value) => values.Add(MathF.Round(value, 3));

    [Fact]
    public void A_tween_starts_at_its_first_value_and_reaches_its_target_exactly_before_it_completes()
    {
        var tween = Loop.Tweens.Create().Value(10, 30, 0.25f).OnUpdate(Record).OnComplete(() => values.Add(-1));
        Frames(1, 0);
        Frames(2, 0.1);
        Assert.True(tween.IsRunning);
        Frames(3, 0.1);
        // Each 0.1 of 0.25 seconds adds 8 to the start value 10. The next frame overshoots to 0.3
        // seconds and is cut to 30; the -1 from the completion callback must come after it, and
        // the remaining frames add nothing.
        Assert.Equal([10, 18, 26, 30, -1], values);
        Assert.False(tween.IsRunning);
    }

    [Fact]
    public void A_tween_counts_its_time_from_its_creation_and_not_from_the_start_of_the_frame()
    {
        var host = new SceneObject("Host", Scene).Add<Host>();
        IEnumerator AfterLoading()
        {
            yield return null;
            // Time passes in the middle of a frame, before the counter exists. If these 0.8
            // seconds were counted, the second value would not be 10, which is just the 0.1
            // seconds of the following frame.
            Clock.Advance(0.8);
            Counter();
        }
        host.StartStep(AfterLoading());
        Frames(2, 0.1);
        Assert.Equal([0, 10], values);
    }

    [Fact]
    public void Each_kind_of_tween_changes_the_property_in_its_name()
    {
        var target = new Vector3(30, 40, 5);
        var parent = new SceneObject("Parent", Scene).Transform;
        parent.Position = new(100, 0, 0);
        parent.Size = new(200, 200);
        place.Object.SetParent(parent.Object);
        (place.AnchorMin, place.AnchorMax) = (Vector2.One, Vector2.One);
        var group = place.Object.Add<CanvasGroup>();
        var graphic = place.Object.Add<Patch>();
        graphic.Color = Color.Black;

        // Runs a one-second tween to its middle and then to 1.1 seconds, past its end, so the
        // second check needs the exact target. Each call starts from the state the previous one
        // left, so the calls below depend on their order.
        void Run(Func<Tween, Tween> kind, Func<object> read, object half, object end)
        {
            kind(Loop.Tweens.Create());
            Frames(1, 0.5);
            Assert.Equal(half, read());
            Frames(1, 0.6);
            Assert.Equal(end, read());
        }
        Run(tween => tween.Move(place, target, 1), () => place.Position, target / 2, target);
        // Both anchors sit at the far corner of the parent, 100 from its centre on each axis, so
        // the position (30, 40) is (130, 140) in local terms.
        Assert.Equal(new Vector3(130, 140, 5), place.LocalPosition);
        Run(tween => tween.MoveLocal(place, Vector3.Zero, 1), () => place.LocalPosition, new Vector3(65, 70, 2.5f), Vector3.Zero);
        // The local position is zero by now, so the move starts at the parent's world position
        // (100, 0, 0); halfway to (30, 40, 5) is (65, 20, 2.5).
        Run(tween => tween.MoveWorld(place, target, 1), () => place.WorldPosition, new Vector3(65, 20, 2.5f), target);
        // World X 30 is local X -70 below a parent at 100, and the middle between -70 and -10 is
        // -40.
        Run(tween => tween.MoveLocalX(place, -10, 1), () => place.LocalPosition, new Vector3(-40, 40, 5), new Vector3(-10, 40, 5));
        Run(tween => tween.Scale(place, new(2, 3, 1), 1), () => place.Scale, new Vector3(1.5f, 2, 1), new Vector3(2, 3, 1));
        // Angles must not be wrapped to one turn: half of 720 reads as 360, not 0.
        Run(tween => tween.Rotate(place, new(0, 0, 720), 1), () => place.Angles, new Vector3(0, 0, 360), new Vector3(0, 0, 720));
        Run(tween => tween.Resize(place, new(80, 40), 1), () => place.Size, new Vector2(40, 20), new Vector2(80, 40));
        Run(tween => tween.Alpha(group, 0, 1), () => group.Alpha, 0.5f, 0f);
        Run(tween => tween.Alpha(graphic, 0, 1), () => graphic.Color, new Color(0, 0, 0, 0.5f), new Color(0, 0, 0, 0));
        // The four points form a cubic Bézier curve. At half time they weigh 1, 3, 3 and 1
        // eighths, so Y is (3 * 80 + 3 * 80) / 8 = 60 and X is (300 + 100) / 8 = 50.
        Run(tween => tween.MoveAlong(place, Vector3.Zero, new(0, 80, 0), new(100, 80, 0), new(100, 0, 0), 1), () => place.WorldPosition, new Vector3(50, 60, 0),
            new Vector3(100, 0, 0));
    }

    [Fact]
    public void A_tween_created_without_an_action_has_an_id_and_starts_when_it_gets_one()
    {
        var tween = Loop.Tweens.Create();
        var id = tween.Id;
        Frames(5);
        Assert.False(Loop.Tweens.IsRunning(id));
        var graphic = place.Object.Add<Patch>();
        // Later setters replace the duration 9 and the start value. UpdateNow applies the value at
        // once, without a frame, so the graphic gets alpha 1 here.
        tween.Alpha(graphic, 0, 9).SetFrom(1).SetDuration(1).SetEase(EaseType.easeInQuad).UpdateNow();
        Assert.True(Loop.Tweens.IsRunning(id));
        var other = new SceneObject("Other", Scene);
        var group = other.Add<CanvasGroup>();
        // The new target has a CanvasGroup, which now receives the alpha, while the graphic keeps
        // its 1. Half the time eased with easeInQuad is 0.25, hence 1 - 0.25 = 0.75.
        tween.SetTarget(other.Transform).SetElapsed(0.5f).UpdateNow();
        Assert.Equal(new { GraphicAlpha = 1f, GroupAlpha = 0.75f }, new { GraphicAlpha = graphic.Color.A, GroupAlpha = group.Alpha });
        Loop.Tweens.Find(id).SetTo(0.5f);
        Frames(1, 2);
        Assert.Equal(0.5f, group.Alpha);
        // The id of an ended tween yields the default handle.
        Assert.Equal(default, Loop.Tweens.Find(id));
    }

    [Fact]
    public void A_paused_tween_counts_as_running_and_can_be_rewound()
    {
        // A second OnUpdate adds a callback and does not replace Record; the checks on values
        // below rely on that.
        var tween = Counter().OnUpdate(_ => { });
        Frames(1, 0.5);
        tween.SetElapsed(0).UpdateNow().Pause();
        Frames(3, 0.5);
        Assert.True(tween.IsRunning && Loop.Tweens.IsRunning(tween.Id));
        Assert.Equal(0, values[^1]);
        tween.Resume().SetDuration(2);
        Frames(1, 0.5);
        // The paused frames are not made up for: 0.5 of the new 2 seconds gives 25.
        Assert.Equal(25, values[^1], 0.01);
    }

    [Fact]
    public void A_tween_can_be_cancelled_or_finished_by_its_id_with_or_without_its_completion_callback()
    {
        var (where, whereCompleted, atTarget) = (Counter(), Counter(), Counter());
        Frames(2, 0.1);
        values.Clear();
        Loop.Tweens.Cancel(where.Id);
        Assert.Equal(0, completed);
        // Completing by id runs the callback but does not write the target value, so values stays
        // empty. Finish does both, as the 100 below shows.
        Loop.Tweens.Cancel(whereCompleted.Id, complete: true);
        Assert.Equal(1, completed);
        Assert.Empty(values);
        Loop.Tweens.Find(atTarget.Id).Finish();
        Assert.Equal([100], values);
        Assert.Equal(2, completed);
        // The tween is over, so neither call may complete it a second time.
        atTarget.Finish();
        Loop.Tweens.Cancel(atTarget.Id, complete: true);
        Counter();
        Counter();
        Loop.Tweens.CancelAll();
        Frames(2);
        Assert.Equal(new { Values = 1, Completed = 2, Tweens = 0 }, new { Values = values.Count, Completed = completed, Tweens = Loop.Tweens.Count });
    }

    [Fact]
    public void A_tween_can_be_ended_in_its_own_callback()
    {
        Tween cancelled = default, finished = default;
        // The variable is assigned before the first frame runs this callback. Record was added
        // earlier and runs first, so the 30 of the first frame is still stored before the tween is
        // cancelled.
        cancelled = Counter().OnUpdate(value => { if (value > 0) cancelled.Cancel(); });
        Frames(4, 0.3);
        Assert.Equal(new { Values = 1, Completed = 0 }, new { Values = values.Count, Completed = completed });
        // Finishing from inside an update must still record 100 and must complete the tween just
        // once.
        finished = Counter().OnUpdate(value => { if (value > 0) finished.Finish(); });
        Frames(4, 0.3);
        Assert.Equal(new { Value = 100f, Completed = 1 }, new { Value = values[^1], Completed = completed });
    }

    [Fact]
    public void The_id_of_a_tween_is_never_used_again()
    {
        var ended = Counter(0);
        Frames();
        var ids = Enumerable.Range(0, 300).Select(_ =>
        {
            var id = Counter(0).Id;
            Frames();
            return id;
        }).ToHashSet();
        Assert.Equal(300, ids.Count);
        var next = Counter();
        // A handle to an ended tween must not reach a newer one. If it did, the cancellation or
        // the five seconds would end next, which lasts only one.
        ended.Cancel();
        ended.SetElapsed(5);
        Frames(1, 0);
        Assert.True(next.IsRunning);
    }

    [Fact]
    public void A_tween_ends_without_completion_when_its_target_is_destroyed()
    {
        Loop.Tweens.Create().Move(place, Vector3.One, 1).OnComplete(() => completed++);
        Loop.Tweens.Create().Alpha(place.Object.Add<CanvasGroup>(), 0, 1).OnComplete(() => completed++);
        // A plain value tween has no object of its own; SetTarget ties its life to the card, so
        // UpdateNow after the destruction records nothing more.
        var counter = Counter().SetTarget(place);
        Frames();
        place.Object.Destroy();
        counter.UpdateNow();
        Frames(1, 2);
        Assert.Equal(new { Tweens = 0, Completed = 0, Values = 1 }, new { Tweens = Loop.Tweens.Count, Completed = completed, Values = values.Count });
    }

    [Theory]
    [InlineData("cancel")]
    [InlineData("complete")]
    [InlineData("destroy")]
    public void A_step_waiting_for_a_tween_continues_however_the_tween_ends(string end)
    {
        var isOver = false;
        var tween = Loop.Tweens.Create().Move(place, Vector3.One, 1);
        IEnumerator Waiting()
        {
            yield return tween;
            isOver = true;
        }
        new SceneObject("Host", Scene).Add<Host>().StartStep(Waiting());
        Frames(2);
        Assert.False(isOver);
        if (end == "cancel") tween.Cancel();
        else if (end == "destroy") place.Object.Destroy();
        // For cancel and destroy no time passes, so only the ending itself can release the waiting
        // step. For complete, 1.2 seconds exceed the duration of 1.
        Frames(2, end == "complete" ? 0.6 : 0);
        Frames();
        Assert.True(isOver);
    }

    [Fact]
    public void A_delayed_tween_takes_its_start_value_after_the_delay()
    {
        Loop.Tweens.Create().MoveLocalX(place, 20, 1).SetDelay(1);
        Frames(2, 0.4);
        place.Position = new(10, 0, 0);
        Frames(1, 0.7);
        // After 1.5 seconds the move is 0.5 seconds past its delay, halfway from 10 to 20. A start
        // value taken at creation, 0, would give 10.
        Assert.Equal(15, place.Position.X, 0.001);
    }

    [Fact]
    public void A_tween_can_repeat_or_go_back_and_forth()
    {
        var loop = Counter().Loop();
        Frames(2, 0.75);
        // The overshoot carries into the next round: 1.5 seconds is 50 in the second pass.
        Assert.Equal([75, 50], values);
        loop.Cancel();
        values.Clear();
        Counter().PingPong(2);
        Frames(4, 0.75);
        // PingPong(2) is one way there and one back: 1.5 seconds is 50 on the way back, and 2.25
        // is cut to the end at 0. The cancelled loop adds nothing to completed.
        Assert.Equal([75, 50, 0], values);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void The_parts_of_a_tween_sequence_follow_one_another_without_losing_time()
    {
        var log = new List<string>();
        var sequence = Loop.Tweens.CreateSequence()
            .Append(Counter().OnComplete(() => log.Add("first")))
            .AppendWait(0.5f)
            .AppendCall(() => log.Add("call"))
            .Append(Loop.Tweens.Create().MoveLocalX(place, 8, 1))
            .OnComplete(() => log.Add("end"));
        Frames(3, 0.25);
        sequence.Pause();
        Frames(3, 0.25);
        Assert.True(Loop.Tweens.IsRunning(sequence.Id));
        sequence.Resume();
        Frames(4, 0.25);
        // Without the pause 1.75 seconds have passed: the counter ends at 1 and the call comes at
        // 1.5, which leaves 0.25 seconds for the move, so X is 8 * 0.25 = 2. The end is due at
        // 2.5.
        Assert.Equal(["first", "call"], log);
        Assert.Equal(2, place.Position.X, 0.001);
        Frames(3, 0.25);
        Assert.Equal(["first", "call", "end"], log);
        Assert.False(sequence.IsRunning);
    }

    [Fact]
    public void A_tween_sequence_can_be_finished_or_cancelled_as_a_whole()
    {
        TweenSequence Make() => Loop.Tweens.CreateSequence().Append(Counter()).Append(Counter()).OnComplete(() => completed += 10);
        var finished = Make();
        Frames();
        finished.Finish();
        // Finishing completes both counters, even the one whose turn had not come, and then the
        // sequence: 1 + 1 + 10 = 12.
        Assert.Equal(new { Completed = 12, Value = 100f }, new { Completed = completed, Value = values[^1] });
        Loop.Tweens.Cancel(Make().Id);
        Frames(1, 5);
        Assert.Equal(new { Completed = 12, Tweens = 0 }, new { Completed = completed, Tweens = Loop.Tweens.Count });
        // A call within the sequence may finish the sequence.
        var skipped = Loop.Tweens.CreateSequence();
        skipped.AppendCall(() => skipped.Finish()).Append(Counter()).OnComplete(() => completed += 10);
        Frames();
        // The counter after the call is completed once and the sequence once: 12 + 1 + 10 = 23.
        Assert.Equal(new { Completed = 23, Tweens = 0 }, new { Completed = completed, Tweens = Loop.Tweens.Count });
    }

    [Fact]
    public void A_tween_whose_callback_throws_ends_without_stopping_others()
    {
        Loop.Tweens.Create().Timer(1).OnUpdate(_ => throw new InvalidOperationException("broken")).SetTarget(place);
        Counter(0.1f);
        Frames(4, 0.1);
        // The target set above puts the name of the object into the failure, which shows where a
        // broken callback belongs.
        Assert.Contains("Card", TakeFailure().Text);
        Assert.Equal(1, completed);
        Loop.Tweens.CreateSequence().AppendCall(() => throw new InvalidOperationException("broken")).AppendCall(() => completed++);
        Frames(2);
        TakeFailure();
        // A throwing call does not keep the next call of its sequence from running.
        Assert.Equal(2, completed);
    }

    [Fact]
    public void More_tweens_than_prepared_run_too_but_log_a_warning()
    {
        Loop.Tweens.Prepare(4, 4);
        for (var i = 0; i < 4; i++) Counter();
        Assert.Empty(Entries);
        Counter();
        // The first four tweens fit the prepared number and log nothing; the fifth logs a single
        // warning and still completes with the others.
        Assert.Contains("More than 4 tweens", Assert.Single(Entries).Text);
        Frames(1, 1);
        Assert.Equal(5, completed);
    }

    private sealed class Host : Component;

    /// <summary>
    /// Has a color to fade but draws nothing, since the tests read only its alpha.
    /// </summary>
    private sealed class Patch : Graphic
    {
        protected internal override void Draw(Painter painter) { }
    }
}
