using Tivane.Tests;
using Tivane.Tests.Packs;

return args switch
{
    [] => await AllTests.Run(),
    [TestProcess.Argument] => TestProcess.Serve(),
    // Tests start this program as a client that they can kill while it downloads.
    _ => InstallingClient.Run(url: args[0], profile: args[1]),
};
