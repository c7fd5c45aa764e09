using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>Idols race over the same way in the same time, each by another curve. The time can also be moved by hand.</summary>
public sealed class Race : Component
{
    private const float Seconds = 3;

    [FromScene] private List<Runner> runners = [];

    /// <summary>What the starter calls.</summary>
    [FromScene] private Label? call;

    [FromScene] private Slider? time;
    [FromScene] private ParticleSystem? party;
    [FromScene] private Animator? prize;

    private Step? start;
    private TweenSequence calling;
    private Tween clock;

    protected override void OnStart() => OnAgain();

    private void OnAgain()
    {
        start?.Stop();
        start = StartStep(Begin());
    }

    private IEnumerator Begin()
    {
        clock.Cancel();
        ShowTime(0);
        foreach (var runner in runners) runner.GetReady();
        yield return Call("Ready…");
        yield return Call("Set…");
        Call("GO!");
        foreach (var runner in runners) runner.Run(Seconds);
        clock = Game.Tweens.Create().Timer(Seconds).SetTarget(Transform).OnUpdate(ShowTime).OnComplete(Finish);
    }

    private TweenSequence Call(string word)
    {
        call!.Text = word;
        calling.Cancel();
        return calling = Game.Tweens.CreateSequence()
            .Append(Game.Tweens.Create().Scale(call.Transform, Vector3.One, 0.35f).SetFrom(new Vector3(0.4f)).SetEase(EaseType.easeOutBack).UpdateNow())
            .AppendWait(0.25f)
            .Append(Game.Tweens.Create().Scale(call.Transform, Vector3.Zero, 0.15f).SetEase(EaseType.easeInQuad));
    }

    /// <summary>The slider holds everybody at its moment.</summary>
    private void OnTime(float share)
    {
        start?.Stop();
        calling.Cancel();
        call!.Transform.Scale = Vector3.Zero;
        clock.Cancel();
        foreach (var runner in runners) runner.HoldAt(share);
    }

    private void ShowTime(float share)
    {
        time!.SetQuietly(share);
        foreach (var runner in runners) runner.ShowMarks(share);
    }

    private void Finish()
    {
        foreach (var runner in runners) runner.Cheer();
        party!.Play();
        foreach (var fan in Object.GetAllBelow<Hopping>()) fan.Hop();
        prize!.SetBool("Excited", true);
    }
}
