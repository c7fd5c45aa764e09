/*
 * Checks that TestProcess.Serve runs tests on its calling thread, not on its input reader's.
 */
namespace Tivane.Tests;

public sealed class TestProcessTests
{
    [Fact]
    public void Tests_run_on_the_main_thread()
    {
        Assert.SkipUnless(Environment.GetCommandLineArgs().Contains(TestProcess.Argument), "'dotnet test' runs tests on a thread of its own.");
        // .NET gives the main thread the managed ID 1.
        Assert.Equal(1, Environment.CurrentManagedThreadId);
    }
}
