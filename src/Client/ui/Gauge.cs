using System.Collections;

namespace Tivane;

/// <summary>
/// A progress bar that can show its value as text and animate changes. An animation can fill the bar several times, starting again from empty.
/// </summary>
public sealed class Gauge : Component
{
    /// <summary>Shows the gauge's value, which is the parameter of its text.</summary>
    [FromScene] private StandardText? valueText;

    /// <summary>Duration in seconds of an animation; if the bar is filled several times, of each single fill.</summary>
    [FromScene] private float animationTime = 1;
    private float nowValue;

    [FromScene] public Slider Slider { get; private set; } = null!;

    /// <summary>Whether no animation is running.</summary>
    public bool IsComplete { get; private set; } = true;

    /// <summary>
    /// Called whenever an animation has filled the bar completely. If the callback then empties the bar, the animation continues with the remaining
    /// change.
    /// </summary>
    public Action? OnMax { get; set; }

    public Action? OnComplete { get; set; }

    public bool IsMax => Slider.Value == Slider.Max;

    public float MinValue { get => Slider.Min; set => Slider.Min = value; }

    public float MaxValue { get => Slider.Max; set => Slider.Max = value; }

    /// <summary>The current value; during an animation, the value that the bar had before it.</summary>
    public float NowValue
    {
        get => IsComplete ? Slider.Value : nowValue;
        set
        {
            Slider.Value = value;
            SetText();
        }
    }

    public void SetText() => valueText?.SetTextParams((int)Slider.Value);

    /// <summary>Animates a change of the value by the given amount. Does nothing while another animation is running.</summary>
    public void StartGaugeAnimation(float changeValue)
    {
        if (changeValue != 0 && IsComplete) StartStep(Change(changeValue));
    }

    /// <summary>Hiding the object stops a running animation; without this reset the gauge would refuse to start the next one.</summary>
    protected override void OnDisable() => IsComplete = true;

    private IEnumerator Change(float remaining)
    {
        (IsComplete, nowValue) = (false, Slider.Value);
        while (remaining != 0)
        {
            var from = Slider.Value;
            var to = Math.Clamp(from + remaining, Slider.Min, Slider.Max);
            // A decrease stops at the minimum. An increase beyond the maximum continues after OnMax has emptied the bar.
            remaining = remaining > 0 ? from + remaining - to : 0;
            var pass = Game.Tweens.Create().Value(from, to, animationTime).OnUpdate(value => NowValue = value);
            try
            {
                yield return pass;
            }
            finally
            {
                pass.Cancel();
            }
            if (!IsMax) continue;
            OnMax?.Invoke();
            // No callback has emptied the bar, so the remaining change is dropped.
            if (IsMax) break;
        }
        IsComplete = true;
        OnComplete?.Invoke();
    }
}
