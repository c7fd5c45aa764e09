namespace Tivane;

/// <summary>
/// An idol in a <see cref="Race"/>. The easing curve on her sign determines how she moves. Marks on the lane show where she is at the beginning of
/// each twelfth of the time.
/// </summary>
public sealed class Runner : Component
{
    private const int MarkCount = 12;
    private const float Start = 276, Finish = 644;

    private readonly List<SceneObject> marks = [];
    private Tween run;

    [FromScene] private Transform? figure;
    [FromScene] private Animator? motion;
    [FromScene] private IShowsText? sign;
    [FromScene] private SceneObject? mark;

    [FromScene] public EaseType Curve { get; set; }

    public void GetReady()
    {
        run.Cancel();
        figure!.Position = figure.Position with { X = Start };
        Play("Wait");
    }

    public void Run(float seconds)
    {
        run.Cancel();
        run = Game.Tweens.Create().MoveLocalX(figure!, Finish, seconds).SetFrom(Start).SetEase(Curve);
        Play("Run");
    }

    public void Cheer() => Play("Cheer");

    /// <summary>Shows the runner at a moment of the race, from 0 (start) to 1 (finish), without moving.</summary>
    public void HoldAt(float share)
    {
        Run(1);
        run.Pause().SetElapsed(share).UpdateNow();
        motion!.Speed = 0;
        ShowMarks(share);
    }

    public void ShowMarks(float share)
    {
        for (var i = 0; i < marks.Count; i++) marks[i].Active = share > (float)i / MarkCount;
    }

    protected override void OnCreate()
    {
        for (var i = 0; i < MarkCount; i++) marks.Add(mark!.Clone(mark!.Parent!));
        ShowCurve();
    }

    private void OnNextCurve()
    {
        Curve = Curve == EaseType.punch ? EaseType.linear : Curve + 1;
        ShowCurve();
    }

    private void Play(string state)
    {
        motion!.Speed = 1;
        motion.Play(state);
    }

    private void ShowCurve()
    {
        sign!.Text = $"{Curve}";
        for (var i = 0; i < MarkCount; i++)
            marks[i].Transform.Position = marks[i].Transform.Position with { X = Start + (Finish - Start) * Ease.Value(Curve, (float)i / MarkCount) };
    }
}
