/*
 * Checks that clients killed during their first download end up with a complete and correct cache
 * after the next start. The constructor builds a small set of content and reads the server's files
 * into hosted, which then supplies both the server's answers and the measure of what a cached file
 * must contain. The test starts and kills the clients in parallel, each with its own profile
 * folder and server, then runs each profile again undisturbed and compares its cache with hosted.
 */
using Tivane.ContentBuilder;

namespace Tivane.Tests.Packs;

public sealed class KilledInstallTests : IDisposable
{
    /// <summary>How many clients are started and killed, each at another random moment.</summary>
    private const int Kills = 10;

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-killed-").FullName;
    private readonly Dictionary<string, byte[]> hosted;

    public KilledInstallTests()
    {
        GameTest.EndAbandoned();
        var jobs = Enumerable.Range(0, 8).Select(number => new Job($"{number}", "", () => [($"Movie/{number}.usm", new byte[1 << 20])])).ToArray();
        var builder = new Builder(Path.Combine(folder, "built"));
        builder.Build([.. Enumerable.Range(0, 8).Select(number => new Job($"{number}", "", () => [($"{number}/noise.txt", Noise(number))]))]);
        var assets = new BuiltAssets(Path.Combine(folder, "built"), builder.ExactHashes);
        Assert.Empty(Delivery.Build(folder, assets, PackageRules.None, jobs, static _ => false, new() { ApplicationVersion = InstallingClient.Version }));
        // This client never requests the indexes for clients of other versions.
        hosted = Read(Path.Combine(folder, Delivery.HostedFolder)).Where(static file => !file.Key.EndsWith("/index")).ToDictionary();
    }

    /// <summary>The number of files in a complete cache: all files of the server except the two indexes.</summary>
    private int InstalledCount => hosted.Keys.Count(static path => !path.Contains("/index"));

    [Fact]
    public void A_client_killed_during_its_downloads_gets_all_files_right_at_the_next_start()
    {
        var profiles = Enumerable.Range(0, Kills).Select(number => Directory.CreateDirectory(Path.Combine(folder, $"player{number}")).FullName).ToArray();
        Parallel.ForEach(profiles, StartAndKill);
        // At least one kill must have left an incomplete cache, or the second start would have
        // nothing to repair and the test would prove nothing.
        Assert.Contains(profiles, profile => Read(Path.Combine(profile, "cache")).Count(IsWhole) < InstalledCount);

        using var server = Serve(static _ => { });
        foreach (var profile in profiles)
        {
            Assert.Equal(0, InstallingClient.Run(server.Url.TrimEnd('/'), profile));
            var installed = Read(Path.Combine(profile, "cache"));
            Assert.Equal(InstalledCount, installed.Count);
            Assert.All(installed, file => Assert.True(IsWhole(file), file.Key));
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private static byte[] Noise(int seed)
    {
        var noise = new byte[1 << 20];
        new Random(seed).NextBytes(noise);
        return noise;
    }

    /// <summary>
    /// The key is the folder two levels above the file plus the file's name, so Pack/Android/x
    /// becomes Pack/x. Two files with the same key would make ToDictionary throw.
    /// </summary>
    private static Dictionary<string, byte[]> Read(string folder) =>
        Directory.GetFiles(folder, "*", Builder.OwnFiles)
            .ToDictionary(file => $"{Path.GetFileName(Path.GetDirectoryName(Path.GetDirectoryName(file)))}/{Path.GetFileName(file)}", File.ReadAllBytes);

    private bool IsWhole(KeyValuePair<string, byte[]> file) =>
        hosted.Any(other => other.Key.EndsWith(Path.GetFileName(file.Key)) && other.Value.AsSpan().SequenceEqual(file.Value));

    /// <summary>Starts a client, and kills it up to six milliseconds after a random one of its requests.</summary>
    private void StartAndKill(string profile)
    {
        // The upper bound of Next is exclusive, so the client can be killed at any request from
        // the first to number hosted.Count.
        var request = Random.Shared.Next(1, hosted.Count + 1);
        using var isDue = new ManualResetEventSlim();
        using var server = Serve(count =>
        {
            if (count == request) isDue.Set();
        });
        using var client = InstallingClient.Start(server.Url.TrimEnd('/'), profile);
        Assert.True(isDue.Wait(TimeSpan.FromMinutes(1)), "The client did not send as many requests as expected.");
        Thread.Sleep(TimeSpan.FromMilliseconds(Random.Shared.NextDouble() * 6));
        client.Kill();
        client.WaitForExit();
    }

    /// <summary>
    /// Passes the number of each request, starting at 1, to onRequest before answering it, so a
    /// kill can strike before the transfer has begun. The interlocked count gives simultaneous
    /// requests different numbers.
    /// </summary>
    private WebServer Serve(Action<int> onRequest)
    {
        var count = 0;
        return new(TimeProvider.System)
        {
            Answer = call =>
            {
                onRequest(Interlocked.Increment(ref count));
                // Turns /Pack/Android/x into Pack/x, the form of key that Read makes.
                return new(hosted[call.Path.Replace("/Android/", "/")[1..]]);
            },
        };
    }
}
