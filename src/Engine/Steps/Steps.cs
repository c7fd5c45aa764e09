using System.Collections;

namespace Tivane.Engine;

/// <summary>Resumes waiting steps, in the order in which they began to wait.</summary>
public sealed class Steps
{
    /// <summary>One queue for each <see cref="StepPhase"/>.</summary>
    private readonly List<Step>[] waiting = [[], [], []];
    private readonly List<Step> current = [];

    /// <summary>Whether a step has ended since <see cref="ResumeDependentSteps"/> last checked.</summary>
    private bool hasStepEnded;

    /// <summary>Number of waiting steps. Tests use it to check that no step is left over.</summary>
    public int Count => waiting.Sum(static list => list.Count(static step => step.State == StepState.Running));

    internal Step Start(Component owner, IEnumerator routine, bool isResumable)
    {
        var step = new Step(owner, routine, isResumable);
        if (owner.IsDestroyed || !owner.Object.IsActive)
        {
            var reason = new InvalidOperationException(
                $"{owner} is {(owner.IsDestroyed ? "destroyed" : "inactive")} and can't start a step; activate its object first.");
            Game.Log.Error(reason.Message);
            step.FailToStart(reason);
            return step;
        }
        owner.Own(step);
        step.Move();
        return step;
    }

    internal void Schedule(Step step)
    {
        step.WaitingSinceFrame = Game.Time.Frame;
        if (step.IsQueued) return;
        step.IsQueued = true;
        waiting[(int)(step.Wait?.Phase ?? StepPhase.Frame)].Add(step);
    }

    internal void OnEnded() => hasStepEnded = true;

    /// <summary>
    /// Resumes the steps that wait for this phase of the frame and whose waits are over. Steps that begin a new wait meanwhile are left for the next
    /// call, except for those that wait for another step: they continue in the frame in which that one ends.
    /// </summary>
    internal void Resume(StepPhase phase)
    {
        var queue = waiting[(int)phase];
        current.AddRange(queue);
        queue.Clear();
        // Number of steps that go on waiting. They stay in front of those that are queued during this loop.
        var kept = 0;
        foreach (var step in current)
        {
            if (step.State != StepState.Running)
            {
                step.IsQueued = false;
                continue;
            }
            // A step that began to wait earlier in this frame is not resumed before the next one.
            var isDue = phase != StepPhase.Frame || step.WaitingSinceFrame < Game.Time.Frame;
            if (isDue && step.IsReady()) Move(step);
            else if (step.HasEnded) step.IsQueued = false;
            else queue.Insert(kept++, step);
        }
        current.Clear();
        ResumeDependentSteps();
    }

    /// <summary>Resumes the steps whose wait for another step is over. That may end further steps, so it repeats until no step has ended.</summary>
    private void ResumeDependentSteps()
    {
        var queue = waiting[(int)StepPhase.Frame];
        while (hasStepEnded)
        {
            hasStepEnded = false;
            for (var i = 0; i < queue.Count; i++)
            {
                var step = queue[i];
                if (step.State != StepState.Running || step.Wait is not { IsForStep: true, IsOver: true }) continue;
                queue.RemoveAt(i--);
                Move(step);
            }
        }
    }

    private static void Move(Step step)
    {
        step.IsQueued = false;
        step.Move();
    }
}
