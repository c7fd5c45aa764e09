namespace Tivane.Engine;

/// <summary>Shows which part of something long is visible, and moves it.</summary>
public sealed class Scrollbar : TrackControl
{
    private float value;

    /// <summary>From 0 to 1; upwards or to the right unless <see cref="TrackControl.Direction"/> says otherwise.</summary>
    [FromScene] public float Value { get => value; set => Set(value, reports: true); }

    /// <summary>The visible share, which is also the handle's length on the track.</summary>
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

    /// <summary>The handle never becomes shorter than this, however long the list is.</summary>
    [FromScene] public float LeastLength { get; set; }

    [FromScene] public SceneEvent<float> OnValueChanged { get; } = new();

    protected override float Share { get => Value; set => Value = value; }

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
