namespace Tivane.Engine;

/// <summary>A control for a number, which the player sets by moving a handle. Also serves as a bar that only shows a number.</summary>
public class Slider : TrackControl
{
    private float value;

    [FromScene]
    public float Min
    {
        get;
        set
        {
            field = value;
            Set(this.value, reports: true);
        }
    }

    [FromScene]
    public float Max
    {
        get;
        set
        {
            field = value;
            Set(this.value, reports: true);
        }
    } = 1;

    [FromScene] public bool WholeNumbers { get; set; }

    /// <summary>Always within <see cref="Min"/> and <see cref="Max"/>, so set these first.</summary>
    [FromScene] public float Value { get => Fit(value); set => Set(value, reports: true); }

    /// <summary>A bar that covers the track from its beginning up to the value.</summary>
    [FromScene] public Transform? Fill { get; set; }

    /// <summary>Raised when the player or code changes <see cref="Value"/>, but not by <see cref="SetQuietly"/>.</summary>
    [FromScene] public SceneEvent<float> OnValueChanged { get; } = new();

    protected override float Share
    {
        get => Max > Min ? (Value - Min) / (Max - Min) : 0;
        set => Value = Min + (Max - Min) * value;
    }

    protected override Transform Track => Handle is null && Fill?.Object.Parent is { } parent ? parent.Transform : base.Track;

    public void SetQuietly(float value) => Set(value, reports: false);

    protected override void OnCreate()
    {
        value = Fit(value);
        base.OnCreate();
    }

    protected override void ShowValue()
    {
        base.ShowValue();
        if (Fill is { } fill) Span(fill, 0, Share);
    }

    private void Set(float wanted, bool reports)
    {
        var before = value;
        // A scene file may set the value before the range, so the value is not limited to the range until the slider is created.
        value = IsCreated ? Fit(wanted) : wanted;
        ShowValue();
        if (reports && value != before) Report(OnValueChanged, Value);
    }

    private float Fit(float wanted)
    {
        if (WholeNumbers) wanted = MathF.Round(wanted);
        // Unlike Math.Clamp, accepts a Min above Max. Both may be set one after the other.
        return MathF.Max(Min, MathF.Min(wanted, Max));
    }
}
