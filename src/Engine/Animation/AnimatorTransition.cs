namespace Tivane.Engine;

/// <summary>A transition from one state to another, which happens as soon as its conditions are met.</summary>
/// <param name="From">The state that the transition leaves; null for a transition from any state.</param>
/// <param name="Conditions">All of them must be met at the same time.</param>
/// <param name="Fade">Duration of the cross-fade between the two states, in seconds.</param>
internal sealed record AnimatorTransition(AnimatorState? From, AnimatorState To, AnimatorCondition[] Conditions, float Fade)
{
    public bool IsDue(AnimatorState state, AnimatorParameters parameters)
    {
        if (From is not null && state != From) return false;
        // A transition without a source state may restart the state that is already playing only by a trigger. Any other condition would restart it
        // in every frame.
        if (From is null && state == To && !Array.Exists(Conditions, static condition => condition.Parameter.IsTrigger)) return false;
        foreach (var condition in Conditions)
            if (!condition.Holds(parameters.Get(condition.Parameter))) return false;
        return true;
    }
}
