using Xunit.Abstractions;

namespace Tivane.Tests;

/// <summary>Receives the messages of xUnit, and collects the tests that it finds or the results of those that it runs.</summary>
internal sealed class TestListener : LongLivedMarshalByRefObject, IMessageSink, IDisposable
{
    public ManualResetEventSlim HasFinished { get; } = new();

    public List<ITestCase> Found { get; } = [];

    public List<TestResult> Results { get; } = [];

    public bool OnMessage(IMessageSinkMessage message)
    {
        switch (message)
        {
            case ITestCaseDiscoveryMessage found:
                Found.Add(found.TestCase);
                break;
            case ITestPassed passed:
                Results.Add(new(passed.Test.DisplayName, null));
                break;
            case ITestSkipped skipped:
                Results.Add(new(skipped.Test.DisplayName, $"The test was skipped: {skipped.Reason}"));
                break;
            // Failures of a test, and those in the set-up and clean-up around it.
            case IFailureInformation failure:
                Results.Add(new(message is ITestMessage test ? test.Test.DisplayName : message.GetType().Name,
                    WithoutFramework(failure.ExceptionTypes.SelectMany((type, i) => $"{type}: {failure.Messages[i]}\n{failure.StackTraces[i]}".Split('\n')))));
                break;
            case IDiscoveryCompleteMessage or ITestAssemblyFinished:
                HasFinished.Set();
                break;
        }
        return true;
    }

    /// <summary>Removes the calls of xUnit and of reflection from a stack trace: they don't help to find the fault.</summary>
    public static string WithoutFramework(IEnumerable<string> lines) =>
        string.Join('\n', lines.Where(static line => !(line.StartsWith("   at ") && (line.Contains("Xunit.") || line.Contains("System.Reflection.")))))
            .TrimEnd();

    public void Dispose() => HasFinished.Dispose();
}

internal sealed class TestOptions : ITestFrameworkDiscoveryOptions, ITestFrameworkExecutionOptions
{
    private readonly Dictionary<string, object?> values = [];

    public TValue GetValue<TValue>(string name) => values.TryGetValue(name, out var value) ? (TValue)value! : default!;

    public void SetValue<TValue>(string name, TValue value) => values[name] = value;
}
