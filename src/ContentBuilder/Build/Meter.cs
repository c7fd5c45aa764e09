using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tivane.ContentBuilder;

/// <summary>Counts the processor time that a piece of work takes, on all threads that take part in it.</summary>
public sealed partial class Meter
{
    private const int ThreadTime = 3;

    /// <summary>Whose work a thread does. Work that is handed on to other threads takes it along.</summary>
    private static readonly AsyncLocal<Meter?> running = new(static change => Change(change.PreviousValue));

    /// <summary>When the thread began what it does now.</summary>
    [ThreadStatic] private static long since;

    private long nanoseconds;

    public TimeSpan Time => new(Interlocked.Read(ref nanoseconds) / 100);

    public T Run<T>(Func<T> work)
    {
        var outer = running.Value;
        running.Value = this;
        try
        {
            return work();
        }
        finally
        {
            running.Value = outer;
        }
    }

    private static void Change(Meter? last)
    {
        var now = Now();
        if (last is not null) Interlocked.Add(ref last.nanoseconds, now - since);
        since = now;
    }

    /// <summary>The thread's own time, in which others don't count; where a system does not tell it, time as it passes.</summary>
    private static long Now() => OperatingSystem.IsLinux() && GetTime(ThreadTime, out var time) == 0
        ? time.Seconds * 1_000_000_000 + time.Nanoseconds
        : (long)Stopwatch.GetElapsedTime(0).TotalNanoseconds;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Moment time);

    private readonly record struct Moment(nint Seconds, nint Nanoseconds);
}
