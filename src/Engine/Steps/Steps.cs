using System.Collections;

namespace Tivane.Engine;

/// <summary>Carries waiting steps on, in the order in which they began to wait.</summary>
public sealed class Steps
{
    private readonly List<Step>[] waiting = [[], [], []];
    private readonly List<Step> passing = [];
    private bool hasEnded;

    /// <summary>Steps that wait now, for the looks of a developer and for tests that count what is left behind.</summary>
    public int Count => waiting.Sum(static list => list.Count(static step => step.State == StepState.Running));

    internal Step Start(Component owner, IEnumerator routine, bool isResumable)
    {
        var step = new Step(owner, routine, isResumable);
        if (owner.IsDestroyed || !owner.Object.IsActive)
        {
            var reason = new InvalidOperationException(
                $"{owner} is {(owner.IsDestroyed ? "destroyed" : "inactive")} and can't start a step; activate its object first.");
            Game.Log.Error(reason.Message);
            step.Refuse(reason);
            return step;
        }
        owner.Own(step);
        step.Move();
        return step;
    }

    internal void Schedule(Step step)
    {
        step.WaitsSince = Game.Time.Frame;
        if (step.IsInLine) return;
        step.IsInLine = true;
        waiting[(int)(step.Wait?.Phase ?? StepPhase.Frame)].Add(step);
    }

    internal void OnEnded() => hasEnded = true;

    /// <summary>
    /// One pass over those that wait for this phase; who begins to wait meanwhile comes in the next frame. Only who waits for another step
    /// goes on in the frame in which that one ends, wherever it stands in the line.
    /// </summary>
    internal void Resume(StepPhase phase)
    {
        var line = waiting[(int)phase];
        passing.AddRange(line);
        line.Clear();
        var kept = 0;
        foreach (var step in passing)
        {
            if (step.State != StepState.Running)
            {
                step.IsInLine = false;
                continue;
            }
            var isDue = phase != StepPhase.Frame || step.WaitsSince < Game.Time.Frame;
            if (isDue && step.IsReady()) Move(step);
            else if (step.HasEnded) step.IsInLine = false;
            else line.Insert(kept++, step);
        }
        passing.Clear();
        ResumeFollowers();
    }

    private void ResumeFollowers()
    {
        var line = waiting[(int)StepPhase.Frame];
        while (hasEnded)
        {
            hasEnded = false;
            for (var i = 0; i < line.Count; i++)
            {
                var step = line[i];
                if (step.State != StepState.Running || step.Wait is not { IsForStep: true, IsOver: true }) continue;
                line.RemoveAt(i--);
                Move(step);
            }
        }
    }

    private static void Move(Step step)
    {
        step.IsInLine = false;
        step.Move();
    }
}
