using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using Xunit.Runner.Common;
using Xunit.Sdk;
using Xunit.v3;

namespace Tivane.Tests;

/// <param name="Failure">The message and stack trace; null if the test has passed.</param>
internal sealed record TestResult(string Name, string? Failure);

/// <summary>Runs tests one after another in a process of its own. If that process crashes or hangs, the next test gets a new one.</summary>
internal sealed class TestProcess
{
    public const string Argument = "--test-process";

    /// <summary>Marks the start of a result in the output of the test process.</summary>
    private const char Mark = '\a';

    /// <summary>A test that runs for longer counts as hung. The longest tests take about a minute.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromMinutes(10);

    private static readonly TimeSpan ending = TimeSpan.FromSeconds(10);

    /// <summary>All output of the test process other than results. After a crash, it contains the reason.</summary>
    private readonly ConcurrentQueue<string> remarks = [];

    private Process? process;

    public async Task<TestResult[]> Run(string name, string serialized)
    {
        remarks.Clear();
        process ??= Start();
        string? answer = null;
        try
        {
            await process.StandardInput.WriteLineAsync(serialized);
            // Lines without the mark come from programs that the test has started.
            while ((answer = await process.StandardOutput.ReadLineAsync().WaitAsync(timeout)) is { } line && !line.Contains(Mark)) remarks.Enqueue(line);
        }
        catch (TimeoutException)
        {
            remarks.Enqueue($"The test was still running after {timeout.TotalMinutes} minutes.");
        }
        catch (IOException)
        {
            // The process has crashed after its last test, for example in a thread that this test has left running.
        }
        return answer == null ? [await Fail(name)] : JsonSerializer.Deserialize<TestResult[]>(answer[(answer.IndexOf(Mark) + 1)..])!;
    }

    /// <summary>Ends the test process. Returns a failure if the process has crashed since its last test or doesn't end.</summary>
    public async Task<TestResult[]> End()
    {
        process?.StandardInput.Close();
        return process == null || process.WaitForExit(ending) && process.ExitCode == 0 ? [] : [await Fail("After the last test")];
    }

    /// <summary>
    /// Runs in the test process: reads tests, one in each line, and writes a line with the results of each. The tests run on the main thread, because
    /// macOS opens windows on no other one.
    /// </summary>
    public static int Serve()
    {
        var answers = Console.Out;
        Console.SetOut(Console.Error);
        var tests = new BlockingCollection<string>();
        new Thread(() =>
        {
            while (Console.ReadLine() is { } test) tests.Add(test);
            // The input has ended: the process that started this one needs no more tests, or has been killed during a test.
            Environment.Exit(0);
        }).Start();
        var options = TestFrameworkOptions.ForExecution(new());
        foreach (var test in tests.GetConsumingEnumerable().Select(static test => SerializationHelper.Instance.Deserialize<IXunitTestCase>(test)!))
        {
            var listener = new TestListener();
            // Runs the test on this thread. ITestFrameworkExecutor would use another one.
            XunitTestAssemblyRunner.Instance.Run(test.TestCollection.TestAssembly, [test], listener, options, default).AsTask().Wait();
            if (listener.Results.Count == 0) listener.Results.Add(new(test.TestCaseDisplayName, "The test has no result."));
            answers.WriteLine(Mark + JsonSerializer.Serialize(listener.Results));
        }
        return 0;
    }

    private async Task<TestResult> Fail(string name)
    {
        // Gives a crashing process time to write the reason. Then also kills the programs that it has started, which would keep its output open.
        await Task.WhenAny(process!.WaitForExitAsync(), Task.Delay(ending));
        process.Kill(entireProcessTree: true);
        process = null;
        return new(name, $"The test process ended or hung without a result.\n{TestListener.WithoutFramework(remarks)}");
    }

    private Process Start()
    {
        var started = Process.Start(new ProcessStartInfo("dotnet", [typeof(TestProcess).Assembly.Location, Argument])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        started.ErrorDataReceived += (_, line) => remarks.Enqueue(line.Data ?? "");
        started.BeginErrorReadLine();
        return started;
    }
}
