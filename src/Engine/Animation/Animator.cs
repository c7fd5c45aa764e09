namespace Tivane.Engine;

/// <summary>
/// Moves its object, and what lies below, by the states of a controller. Every activation begins with the entry state. What one state of a
/// layer changes has the scene's value in the others: the picture depends on the state and its time, and not on what was before. Code can't
/// change these properties meanwhile, for they are shown anew in every frame.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>In place of a time: the beginning, or where a state is that is shown already.</summary>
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

    /// <summary>How fast its time passes: 1 as usual, 0 to hold it.</summary>
    [FromScene] public float Speed { get; set; } = 1;

    /// <summary>Shows a state from this moment on. One that is shown already is not begun anew, not even after its end.</summary>
    /// <param name="state">Its name, or its full name with the layer.</param>
    public void Play(string state) => Play(state, null);

    /// <summary>The same on a given layer, and from a given time, which begins anew what is shown already.</summary>
    /// <param name="state">Its name, or its full name with the layer.</param>
    /// <param name="layer">The layer's place; without one, the first that has such a state.</param>
    /// <param name="normalizedTime">Where it begins: 0 at its beginning, 1 at its end.</param>
    public void Play(string state, int? layer, float normalizedTime = NoTime)
    {
        if (Find(state, layer) is { } found) Begin(found, 0, normalizedTime == NoTime ? NoTime : normalizedTime * found.Length);
    }

    /// <summary>The same with a picture that changes gradually.</summary>
    /// <param name="state">Its name, or its full name with the layer.</param>
    /// <param name="seconds">How long the change takes. The new state is the current one from now on.</param>
    /// <param name="layer">The layer's place; without one, the first that has such a state.</param>
    /// <param name="offset">Where the new state begins, in seconds.</param>
    public void CrossFade(string state, float seconds, int? layer = null, float offset = NoTime)
    {
        if (Find(state, layer) is { } found) Begin(found, seconds, offset);
    }

    /// <summary>Plays a state from its beginning. Yield the result to wait until it has ended or given way to another.</summary>
    public Wait PlayAndWait(string state)
    {
        Play(state, 0, 0);
        Object.Scene.IsShown = true;
        return Wait.Until(() => !Object.IsActive || !IsPlaying(state) || NormalizedTime() >= 1);
    }

    /// <summary>Until a state of the first layer is at its end, whoever begins it. One that doesn't exist is not waited for.</summary>
    public Wait WaitForEnd(string state)
    {
        Find(state, 0);
        Object.Scene.IsShown = true;
        return Wait.Until(() => IsDestroyed || Controller?.Find(state, 0) is null || IsPlaying(state) && NormalizedTime() >= 1);
    }

    /// <summary>The state that a layer shows, also while others still fade out; its name is that of the clip.</summary>
    public AnimatorState? CurrentState(int layer = 0) => LayerOf(layer)?.Current?.State;

    /// <summary>How often the current state has been played through: 1 at its end, and counting on.</summary>
    public float NormalizedTime(int layer = 0) => LayerOf(layer)?.Current?.NormalizedTime ?? 0;

    /// <summary>
    /// For components that show a state in a way of their own: the current one comes last, and each covers those before it by its share.
    /// </summary>
    public ReadOnlySpan<PlayedState> Shown(int layer = 0) => LayerOf(layer) is { } run ? run.Shown : [];

    /// <param name="state">Its name, or its full name with the layer.</param>
    /// <param name="layer">The layer's place.</param>
    public bool IsPlaying(string state, int layer = 0) => CurrentState(layer)?.IsNamed(state) == true;

    /// <summary>Whether one state gives way to another just now.</summary>
    public bool IsFading(int layer = 0) => LayerOf(layer)?.IsFading == true;

    public void SetBool(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    public void SetInt(string parameter, int value) => Set(parameter, value);

    /// <summary>Stays set until a change of state has used it.</summary>
    public void SetTrigger(string parameter) => Set(parameter, 1);

    public void ResetTrigger(string parameter) => parameters.Reset(parameter);

    public bool GetBool(string parameter) => GetFloat(parameter) != 0;

    public int GetInt(string parameter) => (int)GetFloat(parameter);

    public float GetFloat(string parameter) => FindParameter(parameter) is { } found ? parameters.Get(found) : 0;

    internal void RestoreIn(Dictionary<object, object> copies) => run?.RestoreIn(copies);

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

    /// <summary>Components that were created before this one may already ask it to play.</summary>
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

    /// <summary>Without a controller, values are kept for the one that comes.</summary>
    private AnimatorParameter? FindParameter(string name)
    {
        if (Controller is null) return null;
        if (Controller.Parameters.TryGetValue(name, out var found)) return found;
        Game.Log.Warning($"{Controller} has no parameter '{name}'{NearestName.Hint(name, Controller.Parameters.Keys)}");
        return null;
    }

    private LayerRun? LayerOf(int index) => run is not null && (uint)index < run.Layers.Length ? run.Layers[index] : null;
}
