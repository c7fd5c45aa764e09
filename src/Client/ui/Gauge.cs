using System.Collections;

namespace Tivane;

/// <summary>A slider that can show its value in words, and that can be filled in motion, beyond its end and from the beginning again.</summary>
public sealed class Gauge : Component
{
    /// <summary>Shows the value as its text's one parameter.</summary>
    [FromScene] private StandardText? valueText;

    /// <summary>Seconds for each pass of a movement.</summary>
    [FromScene] private float animationTime = 1;
    private float nowValue;

    [FromScene] public Slider Slider { get; private set; } = null!;

    /// <summary>Nothing moves.</summary>
    public bool IsComplete { get; private set; } = true;

    /// <summary>Whenever a movement arrives at the end. Where it has more to fill, this is the moment to empty the gauge.</summary>
    public Action? OnMax { get; set; }

    public Action? OnComplete { get; set; }

    public bool IsMax => Slider.Value == Slider.Max;

    public float MinValue { get => Slider.Min; set => Slider.Min = value; }

    public float MaxValue { get => Slider.Max; set => Slider.Max = value; }

    /// <summary>While it moves, the value before the movement.</summary>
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

    /// <summary>Moves by a value; while it moves already, nothing happens.</summary>
    public void StartGaugeAnimation(float changeValue)
    {
        if (changeValue != 0 && IsComplete) StartStep(Change(changeValue));
    }

    /// <summary>Hidden in the middle of a movement, it is ready for the next one.</summary>
    protected override void OnDisable() => IsComplete = true;

    private IEnumerator Change(float remaining)
    {
        (IsComplete, nowValue) = (false, Slider.Value);
        while (remaining != 0)
        {
            var from = Slider.Value;
            var to = Math.Clamp(from + remaining, Slider.Min, Slider.Max);
            // What goes below the beginning is lost, what goes beyond the end is carried on.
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
            // With nobody to empty it, the rest has nowhere to go.
            if (IsMax) break;
        }
        IsComplete = true;
        OnComplete?.Invoke();
    }
}
