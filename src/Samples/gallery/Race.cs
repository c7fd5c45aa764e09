using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// Idols race over the same distance in the same time, each with another easing curve. The player can also move the time with a slider.
/// </summary>
public sealed class Race : Component
{
    private const float Seconds = 3;

    [FromScene] private List<Runner> runners = [];

    /// <summary>Shows "Ready", "Set" and "GO!" at the start of the race.</summary>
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

    /// <summary>Handles the slider: stops the race and shows all runners at the selected moment.</summary>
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
