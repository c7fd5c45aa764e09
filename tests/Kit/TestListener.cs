using Xunit.Sdk;

namespace Tivane.Tests;

/// <summary>Receives the messages of xUnit about one test at a time, and collects the results.</summary>
internal sealed class TestListener : IMessageSink
{
    private string running = "";

    public List<TestResult> Results { get; } = [];

    public bool OnMessage(IMessageSinkMessage message)
    {
        switch (message)
        {
            case ITestStarting starting:
                running = starting.TestDisplayName;
                break;
            case ITestPassed:
                Results.Add(new(running, null));
                break;
            case ITestSkipped skipped:
                Results.Add(new(running, $"The test was skipped: {skipped.Reason}"));
                break;
            // Failures of a test, and those in the set-up and clean-up around it.
            case IErrorMetadata failure:
                Results.Add(new(message is ITestMessage ? running : message.GetType().Name,
                    WithoutFramework(failure.ExceptionTypes.SelectMany((type, i) => $"{type}: {failure.Messages[i]}\n{failure.StackTraces[i]}".Split('\n')))));
                break;
        }
        return true;
    }

    /// <summary>Removes the calls of xUnit and of reflection from a stack trace: they don't help to find the fault.</summary>
    public static string WithoutFramework(IEnumerable<string> lines) =>
        string.Join('\n', lines.Where(static line => !(line.StartsWith("   at ") && (line.Contains("Xunit.") || line.Contains("System.Reflection.")))))
            .TrimEnd();
}
