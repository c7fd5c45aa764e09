/*
 * Checks how log entries reach their receivers: from another thread, with a broken console, and
 * with a receiver that throws or logs. `Entries` collects what arrives without any subscription by
 * the test, and `Frames` delivers what has been held back.
 */
namespace Tivane.Tests.Runtime;

public sealed class LogTests : GameTest
{
    [Fact]
    public void Log_entries_arrive_on_the_main_thread()
    {
        var worker = new Thread(() => Loop.Log.Error("from afar"));
        worker.Start();
        // Joining proves that the entry was written before the check, so an empty list means it is
        // waiting for the next frame.
        worker.Join();
        Assert.Empty(Entries);
        Frames();
        Assert.Equal("from afar", TakeFailure().Text);
    }

    [Fact]
    public void A_console_that_cannot_be_written_does_not_stop_the_log()
    {
        var console = Console.Error;
        Console.SetError(new FullWriter());
        try
        {
            Loop.Log.IsOutputOn = true;
            Loop.Log.Warning("rain");
        }
        finally
        {
            // The console's error writer belongs to the whole process, so it must be put back even
            // if the test fails.
            Console.SetError(console);
        }
        Assert.Equal("rain", Assert.Single(Entries).Text);
    }

    [Fact]
    public void A_receiver_of_log_entries_may_throw_or_write_to_the_log()
    {
        var calls = 0;
        void Receive(LogEntry entry)
        {
            calls++;
            Loop.Log.Line($"I have heard of: {entry.Text}");
            throw new InvalidOperationException("a receiver of the test, on purpose");
        }
        Loop.Log.Received += Receive;
        // `Entries` now gets each entry twice, and this second delivery comes after the throwing
        // receiver. Two "rain" entries therefore show that the exception did not cut off the next
        // receiver.
        Loop.Log.Received += Entries.Add;
        Loop.Log.Warning("rain");
        // The line that the receiver writes waits for the next frame. If it were delivered at
        // once, the receiver would call itself without end.
        Assert.Equal(1, calls);
        Assert.Equal(["rain", "rain"], Entries.Select(entry => entry.Text));
        Frames();
        Assert.Equal(new { Calls = 2, Text = "I have heard of: rain" }, new { Calls = calls, Text = Entries[^1].Text });
    }

    private sealed class FullWriter : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }
}
