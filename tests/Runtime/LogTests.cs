namespace Tivane.Tests.Runtime;

public sealed class LogTests : GameTest
{
    [Fact]
    public void Entries_arrive_on_the_main_thread()
    {
        var worker = new Thread(() => Loop.Log.Error("from afar"));
        worker.Start();
        worker.Join();
        Assert.Empty(Entries);
        Frames();
        Assert.Equal("from afar", TakeFailure().Text);
    }

    [Fact]
    public void What_can_t_be_written_down_ends_nothing()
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
            Console.SetError(console);
        }
        Assert.Equal("rain", Assert.Single(Entries).Text);
    }

    [Fact]
    public void A_receiver_may_fail_or_log_itself()
    {
        var calls = 0;
        void Receive(LogEntry entry)
        {
            calls++;
            Loop.Log.Line($"I have heard of: {entry.Text}");
            throw new InvalidOperationException("a receiver of the test, on purpose");
        }
        Loop.Log.Received += Receive;
        Loop.Log.Received += Entries.Add;
        Loop.Log.Warning("rain");
        Assert.Equal(1, calls);
        Assert.Equal(["rain", "rain"], Entries.Select(entry => entry.Text));
        Frames();
        Assert.Equal((2, "I have heard of: rain"), (calls, Entries[^1].Text));
    }

    private sealed class FullWriter : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }
}
