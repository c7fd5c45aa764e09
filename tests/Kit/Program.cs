using Tivane.Tests.Packs;

// A test that has to kill a client starts one by this, as a program of its own.
return InstallingClient.Run(url: args[0], profile: args[1]);
