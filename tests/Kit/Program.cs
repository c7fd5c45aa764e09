using Tivane.Tests;
using Tivane.Tests.Packs;
using Xunit.Runner.InProc.SystemConsole;

// xUnit needs a context before it finds or runs tests.
TestContext.SetForInitialization(null, diagnosticMessages: false, internalDiagnosticMessages: false);
return args switch
{
    [] => await AllTests.Run(),
    [TestProcess.Argument] => TestProcess.Serve(),
    [InstallingClient.Argument, var url, var profile] => InstallingClient.Run(url, profile),
    // 'dotnet test' and editors start this program with the arguments of xUnit's own runner.
    _ => await ConsoleRunner.Run(args),
};
