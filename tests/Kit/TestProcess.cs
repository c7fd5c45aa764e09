using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using Xunit.Sdk;

namespace Tivane.Tests;

/// <param name="Failure">Null when it has passed.</param>
internal sealed record TestResult(string Name, string? Failure);

/// <summary>A process that runs one test after another. After one that has ended or hung, the next test gets a new one.</summary>
internal sealed class TestProcess
{
    public const string Argument = "--test-process";

    /// <summary>Answers begin with it.</summary>
    private const char Mark = '\a';

    /// <summary>The longest tests take a tenth of it.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(10);

    private static readonly TimeSpan ending = TimeSpan.FromSeconds(10);

    /// <summary>What was written beside the answers: where a crash tells its reason.</summary>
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
            // Programs that a test starts may write beside it.
            while ((answer = await process.StandardOutput.ReadLineAsync().WaitAsync(patience)) is { } line && !line.Contains(Mark)) remarks.Enqueue(line);
        }
        catch (TimeoutException)
        {
            remarks.Enqueue($"It was still running after {patience.TotalMinutes} minutes.");
        }
        catch (IOException)
        {
            // What an earlier test has left behind has ended the process meanwhile.
        }
        return answer == null ? [await Fail(name)] : JsonSerializer.Deserialize<TestResult[]>(answer[(answer.IndexOf(Mark) + 1)..])!;
    }

    /// <summary>Lets the process go, and tells whether it had come to grief since its last test.</summary>
    public async Task<TestResult[]> End()
    {
        process?.StandardInput.Close();
        return process == null || process.WaitForExit(ending) && process.ExitCode == 0 ? [] : [await Fail("After the last test")];
    }

    /// <summary>
    /// The process itself: reads tests, one a line, and answers each with a line. All run on its main thread, because macOS opens windows nowhere else.
    /// </summary>
    public static int Serve()
    {
        var answers = Console.Out;
        Console.SetOut(Console.Error);
        var tests = new BlockingCollection<string>();
        new Thread(() =>
        {
            while (Console.ReadLine() is { } test) tests.Add(test);
            // Whoever has started this needs no more of it, or is gone in the middle of a test.
            Environment.Exit(0);
        }).Start();
        using var framework = new XunitTestFramework(new NullMessageSink());
        using var executor = framework.GetExecutor(typeof(TestProcess).Assembly.GetName());
        foreach (var test in tests.GetConsumingEnumerable().Select(executor.Deserialize))
        {
            using var listener = new TestListener();
            executor.RunTests([test], listener, new TestOptions());
            listener.HasFinished.Wait();
            if (listener.Results.Count == 0) listener.Results.Add(new(test.DisplayName, "It has no result."));
            answers.WriteLine(Mark + JsonSerializer.Serialize(listener.Results));
        }
        return 0;
    }

    private async Task<TestResult> Fail(string name)
    {
        // It may still be telling why. Programs that it has started could live on, and hold its output open.
        await Task.WhenAny(process!.WaitForExitAsync(), Task.Delay(ending));
        process.Kill(entireProcessTree: true);
        process = null;
        return new(name, $"Its process gave no answer.\n{TestListener.WithoutFramework(remarks)}");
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
