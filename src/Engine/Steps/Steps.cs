using System.Collections;

namespace Tivane.Engine;

/// <summary>Resumes waiting steps, in the order in which they began to wait.</summary>
public sealed class Steps
{
    private readonly List<Step>[] waiting = [[], [], []];
    private readonly List<Step> current = [];
    private bool hasEnded;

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

    internal void OnEnded() => hasEnded = true;

    /// <summary>
    /// Resumes the steps that wait for this phase of the frame and whose waits are over. Steps that begin a new wait meanwhile are left for the next
    /// call, except for those that wait for another step: they continue in the frame in which that one ends.
    /// </summary>
    internal void Resume(StepPhase phase)
    {
        var queue = waiting[(int)phase];
        current.AddRange(queue);
        queue.Clear();
        var kept = 0;
        foreach (var step in current)
        {
            if (step.State != StepState.Running)
            {
                step.IsQueued = false;
                continue;
            }
            var isDue = phase != StepPhase.Frame || step.WaitingSinceFrame < Game.Time.Frame;
            if (isDue && step.IsReady()) Move(step);
            else if (step.HasEnded) step.IsQueued = false;
            else queue.Insert(kept++, step);
        }
        current.Clear();
        ResumeFollowers();
    }

    private void ResumeFollowers()
    {
        var queue = waiting[(int)StepPhase.Frame];
        while (hasEnded)
        {
            hasEnded = false;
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
