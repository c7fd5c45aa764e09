namespace Tivane.Engine;

/// <summary>Shows which part of long content is visible, and scrolls the content.</summary>
public sealed class Scrollbar : TrackControl
{
    private float value;

    /// <summary>Scroll position from 0 to 1, increasing in the bar's <see cref="TrackControl.Direction"/>.</summary>
    [FromScene] public float Value { get => value; set => Set(value, reports: true); }

    /// <summary>Visible fraction of the content, which is also the length of the handle as a fraction of the track.</summary>
    [FromScene]
    public float Size
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            ShowValue();
        }
    } = 0.2f;

    /// <summary>Minimum length of the handle in units, so that it remains usable for very long lists.</summary>
    [FromScene] public float LeastLength { get; set; }

    [FromScene] public SceneEvent<float> OnValueChanged { get; } = new();

    protected override float Share { get => Value; set => Value = value; }

    /// <summary>As long as <see cref="Size"/> says, but not shorter than <see cref="LeastLength"/> or longer than the track.</summary>
    protected override float HandleShare => Math.Clamp(LeastLength / MathF.Max(1, Track.Size[Axis]), Size, 1);

    public void SetQuietly(float value) => Set(value, reports: false);

    private void Set(float wanted, bool reports)
    {
        wanted = Math.Clamp(wanted, 0, 1);
        if (wanted == value) return;
        value = wanted;
        ShowValue();
        if (reports) Report(OnValueChanged, value);
    }
}
