namespace Tivane;

/// <summary>Raises an event when its object is pressed, and keeps raising it at ever shorter intervals until the object is released.</summary>
public sealed class ObservableLongPointerDownTrigger : Component, IPointerDown, IPointerUp, IUpdate
{
    /// <summary>
    /// The first and the shortest interval, in seconds. Each interval is <c>frictionCoefficient</c> times as long as the one before.
    /// </summary>
    private const float intervalSecondBase = 0.2f, frictionCoefficient = 0.8f, ShortestInterval = 0.02f;

    private float nextIntervalSecond;

    /// <summary>Real time, in seconds, at which the event is raised next. Null while no repetition is due.</summary>
    private double? raiseTime;

    public float IntervalSecond { get; set; } = intervalSecondBase;

    /// <summary>Whether the event is also raised at once when the object is pressed, and not only after the first interval.</summary>
    public bool FirstPress { get; set; } = true;

    /// <summary>Whether the event keeps being raised. Otherwise, it is raised only once after the first interval.</summary>
    public bool RepeatPress { get; set; } = true;

    public SceneEvent OnLongPointerDown { get; } = new();

    public void OnPointerDown(PointerEvent pointer)
    {
        if (FirstPress) OnLongPointerDown.Invoke();
        nextIntervalSecond = IntervalSecond;
        raiseTime = Game.Time.RealNow + nextIntervalSecond;
    }

    public void OnPointerUp(PointerEvent pointer) => raiseTime = null;

    public void Update()
    {
        if (raiseTime is not { } time || Game.Time.RealNow < time) return;
        OnLongPointerDown.Invoke();
        nextIntervalSecond *= frictionCoefficient;
        raiseTime = RepeatPress ? Game.Time.RealNow + Math.Max(ShortestInterval, nextIntervalSecond) : null;
    }

    protected override void OnDisable() => raiseTime = null;
}
