using System.Diagnostics;

namespace Tivane.Desktop;

/// <summary>Tells how long ago the process began, for whoever makes the start faster.</summary>
internal static class StartTiming
{
    public static void Tell(string what) => Console.WriteLine($"{(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds,6:0} ms  {what}");
}
