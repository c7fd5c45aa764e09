namespace Tivane.Engine;

/// <summary>A number that is set by moving a handle, or only shown by a bar.</summary>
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

    /// <summary>Always within the range; set the range first.</summary>
    [FromScene] public float Value { get => Fit(value); set => Set(value, reports: true); }

    /// <summary>Covers the track up to the value.</summary>
    [FromScene] public Transform? Fill { get; set; }

    /// <summary>Also called when code changes the value.</summary>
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
        // A scene file may set the value before the range, so it is fitted when the slider is created.
        value = IsCreated ? Fit(wanted) : wanted;
        ShowValue();
        if (reports && value != before) Report(OnValueChanged, Value);
    }

    private float Fit(float wanted)
    {
        if (WholeNumbers) wanted = MathF.Round(wanted);
        return MathF.Max(Min, MathF.Min(wanted, Max));
    }
}
