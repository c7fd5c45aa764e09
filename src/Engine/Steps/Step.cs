using System.Collections;

namespace Tivane.Engine;

public enum StepState
{
    Running,

    /// <summary>The step is resumable, and its object has been deactivated. <see cref="Step.Continue"/> resumes it.</summary>
    Suspended,
    Completed,
    Stopped,
    Failed,
}

/// <summary>
/// Handle of a started step: an iterator that the game runs until it yields something to wait for, and resumes after that wait. If it yields another
/// iterator, that one runs as a part of this step; if it yields the handle of another step, it waits for the end of that step.
/// </summary>
public sealed class Step
{
    /// <summary>
    /// Maximum number of times that a step's iterators are resumed without a wait. A loop that never waits would hang the game; with this limit it
    /// ends with an error message instead.
    /// </summary>
    private const int MaxMoves = 1_000_000;

    /// <summary>
    /// If an iterator yields this object, the whole step ends as if by <see cref="Stop"/>. For steps that can't go on because something that they
    /// need has not arrived, such as a server's reply.
    /// </summary>
    public static readonly object GiveUp = new();

    /// <summary>The nested iterators. The last one is the innermost.</summary>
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

    /// <summary>Whether the step has completed, was stopped or has failed.</summary>
    public bool HasEnded => State is StepState.Completed or StepState.Stopped or StepState.Failed;

    public bool IsCompleted => State == StepState.Completed;

    /// <summary>The exception that made the step fail.</summary>
    public Exception? Error { get; private set; }

    /// <summary>What the step is waiting for; null if it only waits for the next frame.</summary>
    internal Wait? Wait { get; private set; }

    /// <summary>Number of the frame in which the step began to wait.</summary>
    internal int WaitingSinceFrame { get; set; }

    /// <summary>Whether the step is in one of the scheduler's queues. A suspended step may still be in a queue.</summary>
    internal bool IsQueued { get; set; }

    /// <summary>
    /// Ends the step and runs the clean-up code (finally and using) of its iterators, innermost first. If the step stops itself, it first runs on up
    /// to its next yield.
    /// </summary>
    public void Stop()
    {
        if (HasEnded) return;
        if (isMoving) endsAfterMove = true;
        else End(StepState.Stopped);
    }

    /// <summary>Resumes a suspended step from where it was interrupted.</summary>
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

    internal void FailToStart(Exception reason)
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

    /// <summary>Runs the step until it has to wait for something or has ended.</summary>
    internal void Move()
    {
        Wait = null;
        for (var moves = 0; ; moves++)
        {
            bool goesOn;
            try
            {
                if (moves == MaxMoves) throw new InvalidOperationException("Nothing in this loop ever waits; add 'yield return null' to it.");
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

    /// <summary>
    /// Whether the step can be resumed. Evaluates the condition that it waits for; an exception in the condition ends the step, and the condition may
    /// also stop it.
    /// </summary>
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

    /// <summary>Runs the innermost iterator up to its next yield. Returns false if the step now has to wait.</summary>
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
    /// Returns the name of an iterator's method, for messages. The compiler puts it into the name of a generated class: "&lt;Open&gt;d__7" for a
    /// method, "&lt;&lt;Open&gt;g__Wait|7_0&gt;d" for a local function.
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
