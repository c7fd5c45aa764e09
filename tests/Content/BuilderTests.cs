/*
 * Runs the content builder on small jobs in a temporary folder and checks what it builds, deletes,
 * reports and runs at the same time. A job has a name, a text that stands for the state of its
 * source, and a function that returns its files. Build makes a new Builder for each call, so what
 * is known about earlier builds can come only from the output folder. It expects no problems and
 * returns the names of the jobs that ran; tests of failures call the Builder directly.
 */
using System.Text;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class BuilderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-content-").FullName;

    private string Output => Path.Combine(folder, "built");

    [Fact]
    public void Only_changed_sources_are_built_again()
    {
        Assert.Equal(["a", "b"], Build(Text("a", "1"), Text("b", "1")));
        Assert.Empty(Build(Text("a", "1"), Text("b", "1")));
        Assert.Equal(["b"], Build(Text("a", "1"), Text("b", "2")));
        Assert.Equal("2", Read("b.txt"));

        // The source is unchanged, but a missing output must be enough to build it again.
        File.Delete(Path.Combine(Output, "a.txt"));
        Assert.Equal(["a"], Build(Text("a", "1"), Text("b", "2")));
    }

    [Fact]
    public void Built_files_without_a_source_are_deleted()
    {
        Build(Text("a", "1"), Text("b", "1"));
        Build(Text("b", "1"));
        Assert.Equal(["b.txt"], Directory.GetFiles(Output).Select(Path.GetFileName));
    }

    [Fact]
    public void Two_sources_of_one_file_are_reported_and_the_first_one_keeps_the_file()
    {
        // This job has another name than Text("a", ...) but writes the same a.txt, which causes
        // the conflict.
        Job First(string text) => new("first", text, () => [("a.txt", Encoding.UTF8.GetBytes(text))]);
        Build(First("1"));
        Assert.Equal("a: a.txt is made from first already; rename one of them.",
            Assert.Single(new Builder(Output).Build([Text("a", "2"), First("1")])).ToString());
        Assert.Equal("1", Read("a.txt"));
        // Both sources have changed, so both are built again, and the second one to write the file is reported.
        Assert.Single(new Builder(Output).Build([Text("a", "3"), First("3")]));
        Build(First("1"));
        Assert.Equal("1", Read("a.txt"));
        // The paths a.txt and A.txt are one file on Windows and macOS.
        Assert.Single(new Builder(Output).Build([First("1"), Text("A", "1")]));
    }

    [Fact]
    public void A_build_job_that_failed_halfway_is_repeated()
    {
        Build(Text("a", "1"));
        IEnumerable<(string, byte[])> Broken()
        {
            yield return ("a.txt", "half"u8.ToArray());
            throw new InvalidDataException("The end is missing.");
        }
        // The new state "2" makes the job run. Its first file is handed over before the exception,
        // so the job ends halfway.
        var problem = Assert.Single(new Builder(Output).Build([new("a", "2", Broken)]));
        Assert.Equal("a: The end is missing.", problem.ToString());
        // The source is the old one again, but the failed job may have overwritten its file.
        Assert.Equal(["a"], Build(Text("a", "1")));
        Assert.Equal("1", Read("a.txt"));
    }

    [Fact]
    public void The_builder_changes_nothing_in_a_folder_with_other_files()
    {
        Directory.CreateDirectory(Output);
        // A file that no build has made marks the folder as foreign. The builder must report this
        // and neither delete the file nor add its own.
        File.WriteAllText(Path.Combine(Output, "diary.txt"), "");
        Assert.Single(new Builder(Output).Build([Text("a", "1")]));
        Assert.Equal(["diary.txt"], Directory.GetFiles(Output).Select(Path.GetFileName));
    }

    [Fact]
    public void Only_few_large_build_jobs_run_at_once_and_small_ones_run_meanwhile()
    {
        var (running, most) = (0, 0);
        using var meanwhile = new ManualResetEventSlim();
        Job Large(string name) => new(name, "1", () =>
        {
            lock (meanwhile) most = Math.Max(most, ++running);
            // Each large job waits for the small one. If large jobs took all the places, the small
            // one could never start, and this wait would fail after 30 seconds.
            Assert.True(meanwhile.Wait(TimeSpan.FromSeconds(30)));
            lock (meanwhile) running--;
            return [];
        })
        { IsLarge = true };
        Job small = new("small", "1", () =>
        {
            meanwhile.Set();
            return [];
        });
        // Twice as many large jobs as may run at once, so a missing limit would show in the
        // highest count.
        string[] names = [.. Enumerable.Range(0, Builder.LargeAtOnce * 2).Select(static number => $"{number}")];
        Assert.Equal([.. names, "small"], Build([.. names.Select(Large), small]));
        Assert.InRange(most, 1, Builder.LargeAtOnce);
    }

    [Fact]
    public void A_broken_picture_is_reported_with_its_file()
    {
        var source = new SourceFile("Tivane/logo.png", "content/Tivane/logo.png", "no picture"u8.ToArray());
        var problem = Assert.Single(new Builder(Output).Build([.. PictureJobs.Decoded([source])]));
        Assert.StartsWith("content/Tivane/logo.png: ", problem.ToString());
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The text is both the state of the source and the content of the file, so a new text always
    /// means a changed source.
    /// </summary>
    private static Job Text(string name, string text) => new(name, text, () => [(name + ".txt", Encoding.UTF8.GetBytes(text))]);

    private string Read(string path) => File.ReadAllText(Path.Combine(Output, path));

    private IEnumerable<string> Build(params Job[] jobs)
    {
        var builder = new Builder(Output);
        Assert.Empty(builder.Build(jobs));
        // Jobs can finish in any order, so their names are sorted for the comparison.
        return builder.Done.Order();
    }
}
