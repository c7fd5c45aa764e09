namespace Tivane.Engine;

/// <summary>
/// Animates its object, and the objects below it, by the states of a controller. Every activation starts with the entry state. A property that only
/// other states animate has its value from the scene file, so the picture never depends on earlier states. Code can't change animated properties,
/// because the animator sets them in every frame.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>Stands for a start time that is not given: the state starts at its beginning, or just continues if it is already playing.</summary>
    public const float NoTime = float.NegativeInfinity;

    private readonly AnimatorParameters parameters = new();
    private AnimatorRun? run;

    [FromScene]
    public AnimatorController? Controller
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            run?.End();
            run?.Restore();
            run = null;
            if (IsActive) TryBegin();
        }
    }

    /// <summary>Playback speed: 1 is normal, 0 pauses.</summary>
    [FromScene] public float Speed { get; set; } = 1;

    /// <summary>Plays a state from its beginning. Does nothing if this is already the current state, even if it has ended.</summary>
    /// <param name="state">The state's name, with or without its layer: "Open" or "Base.Open".</param>
    public void Play(string state) => Play(state, null);

    /// <summary>Plays a state, optionally from a given time. With a time, the state restarts even if it is already playing.</summary>
    /// <param name="state">The state's name, with or without its layer: "Open" or "Base.Open".</param>
    /// <param name="layer">Index of the layer; null for the first layer that has such a state.</param>
    /// <param name="normalizedTime">Where in the state to start: 0 is its beginning, 1 its end.</param>
    public void Play(string state, int? layer, float normalizedTime = NoTime)
    {
        if (Find(state, layer) is { } found) Begin(found, 0, normalizedTime == NoTime ? NoTime : normalizedTime * found.Length);
    }

    /// <summary>Plays a state, and blends gradually from the present values to those of the new state.</summary>
    /// <param name="state">The state's name, with or without its layer: "Open" or "Base.Open".</param>
    /// <param name="seconds">Duration of the blend. The new state already counts as the current one while it lasts.</param>
    /// <param name="layer">Index of the layer; null for the first layer that has such a state.</param>
    /// <param name="offset">Where in the new state to start, in seconds.</param>
    public void CrossFade(string state, float seconds, int? layer = null, float offset = NoTime)
    {
        if (Find(state, layer) is { } found) Begin(found, seconds, offset);
    }

    /// <summary>
    /// Plays a state of the first layer from its beginning. A step that yields the result waits until the state has ended or another one has replaced
    /// it. Shows the scene if it is still hidden, because animators stand still in a hidden scene.
    /// </summary>
    /// <param name="state">The state's name.</param>
    /// <param name="blend">
    /// If the present state hasn't ended yet, the seconds in which its values blend into those of the new one. So a closing animation that interrupts
    /// the opening one doesn't first jump to its end.
    /// </param>
    public Wait PlayAndWait(string state, float blend = 0)
    {
        CrossFade(state, NormalizedTime() < 1 ? blend : 0, 0, 0);
        Object.Scene.IsShown = true;
        return Wait.Until(() => Object.Scene.IsCovered || !Object.IsActive || !IsPlaying(state) || NormalizedTime() >= 1);
    }

    /// <summary>
    /// Waits until a state of the first layer has reached its end, no matter when and by which code it is started. If the controller has no such
    /// state, the wait is over at once. Shows the scene if it is still hidden, because animators stand still in a hidden scene.
    /// </summary>
    public Wait WaitForEnd(string state)
    {
        Find(state, 0);
        Object.Scene.IsShown = true;
        return Wait.Until(() => IsDestroyed || Object.Scene.IsCovered || Controller?.Find(state, 0) is null || IsPlaying(state) && NormalizedTime() >= 1);
    }

    /// <summary>Returns the state that a layer plays now; during a cross-fade, the new one.</summary>
    public AnimatorState? CurrentState(int layer = 0) => LayerOf(layer)?.Current?.State;

    /// <summary>Returns how often the current state has played through: 0.5 halfway, 1 at its end, 2 after its second loop.</summary>
    public float NormalizedTime(int layer = 0) => LayerOf(layer)?.Current?.NormalizedTime ?? 0;

    /// <summary>
    /// Returns the states that a layer shows now, for components that draw them in their own way. During a cross-fade there are several: the current
    /// state comes last, and each covers those before it by its <see cref="PlayedState.Share"/>.
    /// </summary>
    public ReadOnlySpan<PlayedState> Shown(int layer = 0) => LayerOf(layer) is { } run ? run.Shown : [];

    /// <param name="state">The state's name, with or without its layer: "Open" or "Base.Open".</param>
    /// <param name="layer">Index of the layer.</param>
    public bool IsPlaying(string state, int layer = 0) => CurrentState(layer)?.IsNamed(state) == true;

    /// <summary>Whether the layer is cross-fading from one state to another.</summary>
    public bool IsFading(int layer = 0) => LayerOf(layer)?.IsFading == true;

    public void SetBool(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    public void SetInt(string parameter, int value) => Set(parameter, value);

    /// <summary>Sets a trigger. It stays set until a transition between states has used it, or the animator is deactivated.</summary>
    public void SetTrigger(string parameter) => Set(parameter, 1);

    public void ResetTrigger(string parameter) => parameters.Reset(parameter);

    public bool GetBool(string parameter) => GetFloat(parameter) != 0;

    public int GetInt(string parameter) => (int)GetFloat(parameter);

    public float GetFloat(string parameter) => FindParameter(parameter) is { } found ? parameters.Get(found) : 0;

    internal void RestoreIn(Dictionary<object, object> copies) => run?.RestoreIn(copies);

    /// <summary>Advances the animation by the time since the last frame. Called once a frame while the animator is active.</summary>
    internal void Move()
    {
        if (Object.Scene.IsStill) run?.Hold();
        else run?.Move(Game.Time.Now, Speed);
    }

    protected override void OnEnable()
    {
        Game.Loop.Animators.Add(this);
        TryBegin();
    }

    protected override void OnDisable()
    {
        Game.Loop.Animators.Remove(this);
        run?.End();
    }

    /// <summary>
    /// Starts the entry state unless the animator is already running. Returns false if it can't run now. Called by OnEnable and by every method that
    /// plays a state, since components that are created earlier may call these methods before OnEnable.
    /// </summary>
    private bool TryBegin()
    {
        if (run is { IsOn: true }) return true;
        if (Controller is null || !Enabled || !Object.IsActive) return false;
        run ??= new(this, Controller, parameters);
        run.Begin();
        return true;
    }

    private void Begin(AnimatorState state, float fade, float time)
    {
        if (!TryBegin())
        {
            Game.Log.Warning($"{this} can't show '{state.Name}' while it is {(Enabled ? "hidden" : "disabled")}; after that it begins anew.");
            return;
        }
        var layer = run!.Layers[state.Layer.Index];
        if (time == NoTime && layer.Current?.State == state) return;
        layer.Begin(state, Math.Max(0, time), fade);
        run.Show();
    }

    private AnimatorState? Find(string state, int? layer)
    {
        if (Controller?.Find(state, layer) is { } found) return found;
        Game.Log.Warning(Controller is null ? $"{this} has no controller and can't show '{state}'."
            : $"{Controller} has no state '{state}'{NearestName.Hint(state, Controller.States.Select(known => known.Name))}");
        return null;
    }

    private void Set(string parameter, float value)
    {
        FindParameter(parameter);
        parameters.Set(parameter, value);
    }

    /// <summary>
    /// Returns null, with a warning, if the controller has no such parameter. Before a controller is assigned there is no warning: the values are
    /// kept for it.
    /// </summary>
    private AnimatorParameter? FindParameter(string name)
    {
        if (Controller is null) return null;
        if (Controller.Parameters.TryGetValue(name, out var found)) return found;
        Game.Log.Warning($"{Controller} has no parameter '{name}'{NearestName.Hint(name, Controller.Parameters.Keys)}");
        return null;
    }

    private LayerRun? LayerOf(int index) => run is not null && (uint)index < run.Layers.Length ? run.Layers[index] : null;
}
