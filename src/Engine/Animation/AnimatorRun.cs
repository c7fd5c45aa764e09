namespace Tivane.Engine;

/// <summary>A controller at work on one object.</summary>
internal sealed class AnimatorRun
{
    private readonly Animator animator;
    private readonly AnimatorParameters parameters;
    private readonly (object? Owner, AnimatedValue InScene)[] targets;
    private readonly Dictionary<AnimatorCall, BoundMethod?> methods = [];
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

    /// <summary>From an activation to the next deactivation.</summary>
    public bool IsOn { get; private set; }

    public void Begin()
    {
        IsOn = true;
        FindTargets();
        foreach (var layer in Layers)
        {
            layer.BeginEntry();
            layer.TakeChange();
        }
        Show();
    }

    public void End()
    {
        if (!IsOn) return;
        IsOn = false;
        // Hiding the object leaves its states as well, so that what one of them would switch off at its end is not on for ever.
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
            if (!IsOn) return;
            layer.TakeChange();
        }
        Show();
    }

    /// <summary>It stays where it is, and goes on from this moment.</summary>
    public void Hold()
    {
        foreach (var layer in Layers) layer.Hold();
    }

    /// <summary>Brings the object in line with the states: what none of them changes has the scene's value.</summary>
    public void Show()
    {
        // What is changed comes last, for it may be a part of something that isn't: an alpha and its colour.
        Show(changed: false);
        Show(changed: true);
    }

    /// <summary>Gives everything the scene's value, for another controller that comes.</summary>
    public void Restore()
    {
        for (var i = 0; i < targets.Length; i++)
            if (targets[i] is ({ } owner, var value)) Controller.Targets[i].Property.Set(owner, value);
    }

    /// <summary>Gives a copy of the object the scene's values in place of those of this moment. Whoever copies it switches it on.</summary>
    public void RestoreIn(Dictionary<object, object> copies)
    {
        for (var i = 0; i < targets.Length; i++)
        {
            if (Controller.Targets[i] is { On: "", Property.IsSwitch: true }) continue;
            if (targets[i] is ({ } owner, var value) && copies.TryGetValue(owner, out var copy)) Controller.Targets[i].Property.Set(copy, value);
        }
    }

    private void Show(bool changed)
    {
        for (var i = 0; i < targets.Length && IsOn; i++)
        {
            if (targets[i] is not ({ } owner, var value) || IsChanged(i) != changed) continue;
            if (changed)
                foreach (var layer in Layers) value = layer.Show(i, value);
            Controller.Targets[i].Property.Set(owner, value);
        }
    }

    private bool IsChanged(int target)
    {
        foreach (var layer in Layers)
            if (layer.Changes(target)) return true;
        return false;
    }

    /// <summary>Objects that have come below since the last time count from now on.</summary>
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
