using Tivane.Tests;
using Tivane.Tests.Packs;

return args switch
{
    [] => await AllTests.Run(),
    [TestProcess.Argument] => TestProcess.Serve(),
    // A test that has to kill a client starts one by this, as a program of its own.
    _ => InstallingClient.Run(url: args[0], profile: args[1]),
};
