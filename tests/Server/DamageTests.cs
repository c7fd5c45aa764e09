using Microsoft.AspNetCore.Http;
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

/// <summary>One wrong letter in what is kept of a player.</summary>
public sealed class DamageTests : IDisposable
{
    private const long Now = 1_801_439_999;
    private const int TriesEach = 12, LongestEntries = 400;

    private static readonly SampleServer.Endpoint[] questions =
        Array.FindAll(SampleServer.Endpoint.All, static endpoint => endpoint.RequestType is null && endpoint.Paths.Any(static path => !path.IsOpen));

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-damage-").FullName;
    private readonly Database database;
    private readonly Master master = new(Path.Combine(Desktop.ProgramFolders.Content, "Server"));

    public DamageTests() => database = new(folder);

    public void Dispose()
    {
        database.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Wherever_it_stands_he_plays_on_and_misses_an_entry_or_two()
    {
        var work = new Work(database);
        PlayerFile.Read("rich", master, Now).Fill(new("10001", work, master, Now), master);
        Play(work);
        var documents = work.Changes();
        work.Save();
        var chance = new Random(7);
        foreach (var (key, text) in documents)
        {
            for (var i = 0; i < TriesEach; i++)
            {
                var place = chance.Next(text!.Length);
                var damaged = $"{text[..place]}{"x12\"},:["[chance.Next(8)]}{text[(place + 1)..]}";
                database.Write([(key, damaged)]);
                var after = new Work(database);
                Assert.True(Record.Exception(() => Play(after)) is not { } exception, $"{damaged} {Record.Exception(() => Play(after))}");
                Assert.InRange((after.Changes().Find(change => change.Key == key).Text ?? damaged).Length, text.Length - LongestEntries, int.MaxValue);
            }
            database.Write([(key, text)]);
        }
    }

    private void Play(Work work)
    {
        var call = new Call(work, master, Now, "10001", new FormCollection([]), new QueryCollection());
        foreach (var question in questions) question.Run(call);
        ((LiveCalls)Area.Create(typeof(LiveCalls), call)).Start(new("6100000011", new(1), new(), false, LiveBoostType.None));
        var presents = (Presents)Area.Create(typeof(Presents), call);
        presents.Receive(new() { PresentBoxIdList = [.. presents.Collect().PresentList.ListData.Select(static present => present.PresentBoxId)] });
    }
}
