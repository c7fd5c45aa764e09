namespace Tivane.Engine;

/// <summary>Plays an <see cref="AnimatorController"/> for one <see cref="Animator"/>: advances its layers and sets the animated properties.</summary>
internal sealed class AnimatorRun
{
    private readonly Animator animator;
    private readonly AnimatorParameters parameters;

    /// <summary>
    /// For each of the controller's <see cref="AnimatorController.Targets"/>: the component or transform that has the property (null if it is
    /// missing), and the property's value in the scene file.
    /// </summary>
    private readonly (object? Owner, AnimatedValue InScene)[] targets;
    private readonly Dictionary<AnimatorCall, BoundMethod?> methods = [];

    /// <summary>The delegate for <see cref="Call"/>, stored because a new one in every frame would be garbage.</summary>
    private readonly Action<AnimatorCall> call;

    public AnimatorRun(Animator animator, AnimatorController controller, AnimatorParameters parameters)
    {
        (this.animator, Controller, this.parameters) = (animator, controller, parameters);
        Layers = [.. controller.Layers.Select(layer => new LayerRun(layer, parameters))];
        targets = new (object?, AnimatedValue)[controller.Targets.Count];
        call = Call;
        FindTargets();
        for (var i = 0; i < targets.Length; i++)
            if (targets[i].Owner is null) Game.Log.Warning($"{controller} changes {controller.Targets[i]}, which {animator} can't find.");
    }

    public AnimatorController Controller { get; }

    public LayerRun[] Layers { get; }

    /// <summary>True from the animator's activation to its deactivation.</summary>
    public bool IsOn { get; private set; }

    public void Begin()
    {
        IsOn = true;
        FindTargets();
        foreach (var layer in Layers)
        {
            layer.BeginEntry();
            layer.TakeTransition();
        }
        Show();
    }

    public void End()
    {
        if (!IsOn) return;
        IsOn = false;
        // Deactivation counts as leaving the current states, so that the parameters which they reset when they are left don't stay set.
        foreach (var layer in Layers) layer.Leave();
        foreach (var parameter in Controller.Parameters.Values)
            if (parameter.IsTrigger) parameters.Reset(parameter.Name);
    }

    public void Move(double now, float speed)
    {
        foreach (var layer in Layers)
        {
            layer.Move(now, speed);
            layer.Call(call);
            // A called method has deactivated the animator.
            if (!IsOn) return;
            layer.TakeTransition();
        }
        Show();
    }

    /// <summary>
    /// Called instead of <see cref="Move"/> while the scene is not shown yet: the animation stands still and later continues from the same point.
    /// </summary>
    public void Hold()
    {
        foreach (var layer in Layers) layer.Hold();
    }

    /// <summary>Sets all animated properties. Those that no current state animates get their values from the scene file.</summary>
    public void Show()
    {
        // The properties that are being animated are set last. Otherwise, resetting a colour would overwrite its animated alpha.
        Show(animated: false);
        Show(animated: true);
    }

    /// <summary>Resets all animated properties to their values in the scene file, before the animator gets another controller.</summary>
    public void Restore()
    {
        for (var i = 0; i < targets.Length; i++)
            if (targets[i] is ({ } owner, var value)) Controller.Targets[i].Property.Set(owner, value);
    }

    /// <summary>
    /// Sets the animated properties of a cloned object to their values in the scene file, instead of those that the animation had when it was cloned.
    /// Leaves out the clone's own active flag, which the cloning code sets.
    /// </summary>
    public void RestoreIn(Dictionary<object, object> copies)
    {
        for (var i = 0; i < targets.Length; i++)
        {
            if (Controller.Targets[i] is { On: "", Property.IsActiveFlag: true }) continue;
            if (targets[i] is ({ } owner, var value) && copies.TryGetValue(owner, out var copy)) Controller.Targets[i].Property.Set(copy, value);
        }
    }

    private void Show(bool animated)
    {
        for (var i = 0; i < targets.Length && IsOn; i++)
        {
            if (targets[i] is not ({ } owner, var value) || IsAnimated(i) != animated) continue;
            if (animated)
                foreach (var layer in Layers) value = layer.Show(i, value);
            Controller.Targets[i].Property.Set(owner, value);
        }
    }

    private bool IsAnimated(int target)
    {
        foreach (var layer in Layers)
            if (layer.Animates(target)) return true;
        return false;
    }

    /// <summary>
    /// Looks up the animated objects that were missing or have been destroyed, since others with the same path may have been added meanwhile.
    /// </summary>
    private void FindTargets()
    {
        for (var i = 0; i < targets.Length; i++)
        {
            if (targets[i].Owner is not (null or Component { IsDestroyed: true } or Transform { Object.IsDestroyed: true })) continue;
            var (on, property) = Controller.Targets[i];
            var owner = FindObject(on) is { } found ? property.FindOwner(found) : null;
            targets[i] = (owner, owner is null ? default : property.Get(owner));
        }
    }

    private SceneObject? FindObject(string path) => path.Length == 0 ? animator.Object : animator.Object.Find(path);

    private void Call(AnimatorCall call)
    {
        if (!methods.TryGetValue(call, out var method)) methods[call] = method = call.Find(FindObject(call.On));
        if (method is null) Game.Log.Warning($"{Controller} calls {call}, which {animator} can't find.");
        method?.Call(null);
    }
}
