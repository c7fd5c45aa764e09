using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tivane.ContentBuilder;

/// <summary>Measures the processor time of a piece of work, added up over all threads that take part in it.</summary>
public sealed partial class Meter
{
    /// <summary>The clock for the processor time of the calling thread (CLOCK_THREAD_CPUTIME_ID in C).</summary>
    private const int ThreadTime = 3;

    /// <summary>The meter whose work the current thread does. When work is handed to other threads, .NET passes this value on to them.</summary>
    private static readonly AsyncLocal<Meter?> running = new(static change => Change(change.PreviousValue));

    /// <summary>Reading of the thread's clock, in nanoseconds, at the moment when it began its current work.</summary>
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

    /// <summary>
    /// Called on a thread when work of another meter begins or ends there. Adds the processor time since the last change to the previous meter.
    /// </summary>
    private static void Change(Meter? last)
    {
        var now = Now();
        if (last is not null) Interlocked.Add(ref last.nanoseconds, now - since);
        since = now;
    }

    /// <summary>
    /// Returns the processor time of the current thread in nanoseconds. Systems that can't report it get the elapsed real time instead.
    /// </summary>
    private static long Now() => OperatingSystem.IsLinux() && GetTime(ThreadTime, out var time) == 0
        ? time.Seconds * 1_000_000_000 + time.Nanoseconds
        : (long)Stopwatch.GetElapsedTime(0).TotalNanoseconds;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Moment time);

    private readonly record struct Moment(nint Seconds, nint Nanoseconds);
}
