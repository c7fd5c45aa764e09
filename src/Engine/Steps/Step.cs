using System.Collections;

namespace Tivane.Engine;

public enum StepState
{
    Running,

    /// <summary>A resumable one whose object was deactivated.</summary>
    Suspended,
    Completed,
    Stopped,
    Failed,
}

/// <summary>
/// The handle of a started step: an iterator that the frame loop carries on at each of its waits. An iterator that it yields is run to its
/// end as a part of it; the handle of another step that it yields is only waited for.
/// </summary>
public sealed class Step
{
    /// <summary>Far beyond any real work in one go. Without a limit, a loop in which nothing waits would hang the game without a word.</summary>
    private const int MostMoves = 1_000_000;

    /// <summary>
    /// Yielded anywhere in a step, it ends the whole of it there like <see cref="Stop"/>: for what can only go on with something that never came.
    /// </summary>
    public static readonly object GiveUp = new();

    private readonly List<IEnumerator> chain = [];
    private readonly Component owner;
    private readonly bool isResumable;
    private bool isMoving;
    private bool endsAfterMove;
    private bool suspendsAfterMove;

    internal Step(Component owner, IEnumerator routine, bool isResumable)
    {
        (this.owner, this.isResumable) = (owner, isResumable);
        chain.Add(routine);
    }

    public StepState State { get; private set; }

    /// <summary>True once it has completed, was stopped, or failed.</summary>
    public bool HasEnded => State is StepState.Completed or StepState.Stopped or StepState.Failed;

    public bool IsCompleted => State == StepState.Completed;

    /// <summary>What ended a failed step.</summary>
    public Exception? Error { get; private set; }

    /// <summary>What it waits for now; none while it waits for the next frame.</summary>
    internal Wait? Wait { get; private set; }

    /// <summary>The frame in which it began to wait.</summary>
    internal int WaitsSince { get; set; }

    /// <summary>Still in the scheduler's line, even when suspended meanwhile.</summary>
    internal bool IsInLine { get; set; }

    /// <summary>
    /// Ends it and runs the clean-up of every iterator in its chain, innermost first. Called from within the step itself, it takes effect at
    /// the step's next wait.
    /// </summary>
    public void Stop()
    {
        if (HasEnded) return;
        if (isMoving) endsAfterMove = true;
        else End(StepState.Stopped);
    }

    /// <summary>Carries a suspended step on from where it stopped.</summary>
    public void Continue()
    {
        if (State != StepState.Suspended) return;
        if (!owner.Object.IsActive)
        {
            Game.Log.Error($"A step of {owner} can't continue while its object is inactive; activate the object first.");
            return;
        }
        State = StepState.Running;
        Game.Steps.Schedule(this);
    }

    internal void Refuse(Exception reason)
    {
        Error = reason;
        State = StepState.Failed;
        chain.Clear();
    }

    internal void OnOwnerDeactivated()
    {
        if (!isResumable) Stop();
        else if (isMoving) suspendsAfterMove = true;
        else if (State == StepState.Running) State = StepState.Suspended;
    }

    /// <summary>Runs on until the next thing that is not over yet.</summary>
    internal void Move()
    {
        Wait = null;
        for (var moves = 0; ; moves++)
        {
            bool goesOn;
            try
            {
                if (moves == MostMoves) throw new InvalidOperationException("Nothing in this loop ever waits; add 'yield return null' to it.");
                isMoving = true;
                goesOn = MoveInnermost();
            }
            catch (Exception exception)
            {
                isMoving = false;
                Fail(exception);
                return;
            }
            isMoving = false;
            if (endsAfterMove || chain.Count == 0)
            {
                End(endsAfterMove ? StepState.Stopped : StepState.Completed);
                return;
            }
            if (!goesOn) break;
        }
        if (suspendsAfterMove)
        {
            suspendsAfterMove = false;
            State = StepState.Suspended;
            return;
        }
        Game.Steps.Schedule(this);
    }

    /// <summary>True when the wait is over; a condition that throws ends the step, and one can also stop it.</summary>
    internal bool IsReady()
    {
        try
        {
            return (Wait?.IsOver ?? true) && State == StepState.Running;
        }
        catch (Exception exception)
        {
            Fail(exception);
            return false;
        }
    }

    /// <summary>True when there is nothing to wait for.</summary>
    private bool MoveInnermost()
    {
        var innermost = chain[^1];
        if (!innermost.MoveNext())
        {
            chain.RemoveAt(chain.Count - 1);
            (innermost as IDisposable)?.Dispose();
            return true;
        }
        if (innermost.Current == GiveUp)
        {
            endsAfterMove = true;
            return true;
        }
        if (innermost.Current is IEnumerator nested)
        {
            chain.Add(nested);
            return true;
        }
        Wait = Engine.Wait.For(innermost.Current);
        if (Wait is not { IsTestedAtOnce: true, IsOver: true }) return false;
        Wait = null;
        return true;
    }

    private void Fail(Exception exception)
    {
        Error = exception;
        Game.Log.Exception(exception, $"in a step of {owner}: {string.Join(" → ", chain.Select(NameOf))}");
        End(StepState.Failed);
    }

    private void End(StepState state)
    {
        State = state;
        Wait = null;
        for (var i = chain.Count - 1; i >= 0; i--)
        {
            try
            {
                (chain[i] as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                Game.Log.Exception(exception, $"in the clean-up of {NameOf(chain[i])}, a step of {owner}");
            }
        }
        chain.Clear();
        owner.Disown(this);
        Game.Steps.OnEnded();
    }

    /// <summary>
    /// The compiler hides an iterator's name in that of its class: "&lt;Open&gt;d__7" for a method, "&lt;&lt;Open&gt;g__Wait|7_0&gt;d" for a local function.
    /// </summary>
    private static string NameOf(IEnumerator routine)
    {
        var type = routine.GetType();
        var name = type.Name;
        var start = name.IndexOf("g__", StringComparison.Ordinal) is var local and >= 0 ? local + 3 : name.IndexOf('<') + 1;
        var end = name.AsSpan(start).IndexOfAny('|', '>');
        if (end > 0) name = name.Substring(start, end);
        var home = type.DeclaringType;
        while (home?.Name.StartsWith('<') == true) home = home.DeclaringType;
        return home is null ? name : $"{home.Name}.{name}";
    }
}
