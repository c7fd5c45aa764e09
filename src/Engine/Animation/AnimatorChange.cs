namespace Tivane.Engine;

/// <summary>A way from one state to another that is taken as soon as its conditions hold.</summary>
/// <param name="From">None for a way from every other state.</param>
/// <param name="To">Where it leads.</param>
/// <param name="Conditions">All must hold.</param>
/// <param name="Fade">Seconds in which one picture becomes the other.</param>
internal sealed record AnimatorChange(AnimatorState? From, AnimatorState To, AnimatorCondition[] Conditions, float Fade)
{
    public bool IsOpen(AnimatorState state, AnimatorParameters parameters)
    {
        if (From is not null && state != From) return false;
        // Only a trigger can begin the state anew that is shown already; anything else would do so in every frame.
        if (From is null && state == To && !Array.Exists(Conditions, static condition => condition.Parameter.IsTrigger)) return false;
        foreach (var condition in Conditions)
            if (!condition.Holds(parameters.Get(condition.Parameter))) return false;
        return true;
    }
}
