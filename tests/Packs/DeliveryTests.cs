/*
 * Checks how packs get from the server or the built-in content into the cache, and how the client
 * deals with failed downloads, damaged files and unusable index entries. A test starts the client,
 * may alter the server's answers, the loaded index or a cached file, and then loads a sound or
 * movie by its path. The recorded requests show whether a pack came from the server or from the
 * device. Changes to the loaded index have to follow the start, because a start loads the index
 * anew.
 */
namespace Tivane.Tests.Packs;

public sealed class DeliveryTests : PackTest
{
    [Fact]
    public void A_pack_is_downloaded_once_and_again_only_when_it_has_changed()
    {
        Start();
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        Assert.Equal("a long song", Load("LiveMusic/7.awb"));
        // Loads the same pack again in the same run, which must not add a request to the list
        // below.
        Assert.Equal("a long song", Load("LiveMusic/7.awb"));
        Assert.Equal(["index", "movie-live-1", "livemusic-7"], TakeCalls());

        Start();
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        Assert.Equal("a long song", Load("LiveMusic/7.awb"));
        Assert.Equal(["index"], TakeCalls());

        // Remembers the cached file of the first version. The new version gets a file of its own
        // beside it, and FindOutdated must name the old one alone.
        var old = Directory.GetFiles(CacheFolder, "movie-live-1*");
        Sounds["Movie/Live/1.usm"] = "a better movie";
        Publish("1.1");
        Start();
        Assert.Equal("a better movie", Load("Movie/Live/1.usm"));
        Assert.Equal("a long song", Load("LiveMusic/7.awb"));
        Assert.Equal(["index", "movie-live-1"], TakeCalls());
        // A pack that is being downloaded isn't outdated.
        File.WriteAllText(BindoraHelper.GetVerdoInstallPath(Service.VerdoIndex.Index["movie-live-2"].FileName) + ".new", "");
        Assert.Equal(old, BindoraHelper.FindOutdated(Service.VerdoIndex));
    }

    [Fact]
    public void A_built_in_pack_is_used_until_the_server_has_a_newer_one()
    {
        // Must come first, because LoadGroup expects the built-in pack to be there.
        Install();
        LoadGroup();
        Assert.Equal("effects", Load("Se/Se.awb"));
        // The server has the same version as the built-in pack, so asking for the new version
        // downloads nothing.
        Assert.Equal(["index"], TakeCalls());

        Sounds["Se/Se.awb"] = "louder effects";
        Publish("1.1");
        LoadGroup();
        Assert.Equal("louder effects", Load("Se/Se.awb"));
        Assert.Equal(["index", "se-se"], TakeCalls());
        // The downloaded version is now in the cache and must win over the built-in one, which is
        // still opened first.
        LoadGroup();
        Assert.Equal("louder effects", Load("Se/Se.awb"));
        Assert.Equal(["index"], TakeCalls());

        // Follows the order of a real start: the built-in pack is opened before the server's index
        // is known, and is then replaced if that index has a newer version.
        void LoadGroup()
        {
            Restart();
            Setup();
            Run(Service.LoadEmbedIndex("index"));
            Run(Service.LoadEmbedVerdos());
            Assert.Equal(["se-se"], Service.LoadedVerdoNames());
            Run(Service.LoadVerdoIndex("index", Loop.Options.Version));
            Run(Service.LoadVerdoFromNewVersion("se-se", downloadOnly: false));
        }
    }

    /// <param name="expected">A part of the expected message.</param>
    /// <param name="isShown">Whether the player sees the message, because they can do something about the failure. Otherwise it is only logged.</param>
    [Theory]
    [InlineData("torn", "", true)]
    [InlineData("full disk", "space", true)]
    [InlineData("long", "more than", false)]
    [InlineData("short", "in place of", false)]
    [InlineData("missing", "HTTP 404", false)]
    [InlineData("damaged", "damaged", false)]
    public void A_failed_pack_download_leaves_no_file_and_succeeds_when_repeated(string failure, string expected, bool isShown)
    {
        Start();
        // An answer is a finished value here, not a function of the hosted bytes, so the test
        // reads the file itself.
        var good = File.ReadAllBytes(Directory.GetFiles(HostedFolder, "movie-live-1*").Single());
        var installPath = BindoraHelper.GetVerdoInstallPath(Service.VerdoIndex.Index["movie-live-1"].FileName)!;
        if (failure == "full disk")
        {
            if (!FullDisk.TrySimulateAt(installPath + ".new")) return;
        }
        else
        {
            // "long" and "short" are off by one byte and can be told by their length. The last
            // case has the right length, so its content must give it away.
            Instead["movie-live-1"] = failure switch
            {
                "torn" => new(good, IsCutOff: true),
                "long" => new([.. good, 0]),
                "short" => new(good[..^1]),
                "missing" => new("<html>Not here</html>", 404),
                _ => new(new byte[good.Length]),
            };
        }
        Assert.Null(Load("Movie/Live/1.usm"));
        var message = isShown ? ErrorText : Entries.First(static entry => entry is { Kind: LogKind.Warning }).Text;
        Assert.Contains("movie-live-1", message);
        Assert.Contains(expected, message);
        if (isShown) Assert.Contains("movie-live-1", File.ReadAllText(Path.Combine(Loop.Storage.Folder, "reports.log")));
        else Assert.Null(ErrorText);
        Assert.Empty(Directory.GetFiles(CacheFolder));
        // Lets frames run before the count of requests is checked, which must return to 0 after a
        // failure too.
        Frames();
        Assert.Equal(0, Service.RequestCount());

        Instead.Clear();
        // Succeeds without a restart, so the failed attempt must not block the pack for the rest
        // of the run.
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
    }

    [Fact]
    public void A_pack_damaged_on_the_device_is_downloaded_again_without_an_error()
    {
        Start();
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        var installPath = BindoraHelper.GetVerdoInstallPath(Service.VerdoIndex.Index["movie-live-1"].FileName)!;
        // Restarts the client so that the pack isn't open while its file is overwritten.
        Start();
        var bytes = File.ReadAllBytes(installPath);
        // Changes one byte and keeps the length, so a check of the file's size wouldn't notice the
        // damage.
        bytes[^1]++;
        File.WriteAllBytes(installPath, bytes);
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        Assert.Null(ErrorText);
    }

    [Theory]
    [InlineData("")]
    [InlineData("00000000000000000000000000000000")]
    [InlineData("d41d8cd98f00b204e9800998ecf8427e")]
    public void A_pack_whose_hash_is_computed_differently_by_the_server_can_still_be_loaded(string hash)
    {
        // The first round downloads the pack and the second must take it from the cache. A hash
        // that doesn't match must neither refuse the pack nor cause a download at each start.
        for (var start = 0; start < 2; start++)
        {
            Start();
            Service.VerdoIndex.Index["movie-live-1"].HashString = hash;
            Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        }
        Assert.Equal(["index", "movie-live-1", "index"], TakeCalls());
    }

    [Fact]
    public void An_incomplete_pack_in_the_cache_is_downloaded_again()
    {
        Start();
        var installPath = BindoraHelper.GetVerdoInstallPath(Service.VerdoIndex.Index["movie-live-1"].FileName)!;
        // The file has the right name but not the full content, so its mere existence must not
        // count as installed.
        File.WriteAllText(installPath, "half");
        Assert.False(BindoraHelper.IsInstalled(Service.VerdoIndex.Index["movie-live-1"]));
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
    }

    [Fact]
    public void A_damaged_or_missing_pack_index_shows_an_error_and_is_loaded_at_the_next_start()
    {
        Start();
        // Builds an index that can be decrypted and read but has no version. It starts from a good
        // one, so the client must be started before the server's answer is replaced.
        Service.VerdoIndex.Version = "";
        var withoutVersion =
            VerdoIndex.ConvertToByte(Service.VerdoIndex, true, ConfigService.Instance.Config.VerdoEncryptKey, ConfigService.Instance.Config.VerdoEncryptIv)!;
        foreach (var answer in new WebAnswer[] { new("no index"), new("", 500), new("", IsCutOff: true), new(withoutVersion) })
        {
            Instead["index"] = answer;
            Start();
            Assert.Contains("pack index", ErrorText);
            // After a failure the list is empty, not null, so code that goes through the packs
            // still works.
            Assert.Empty(Service.VerdoIndex.List);
        }
        Instead.Clear();
        Start();
        Assert.Null(ErrorText);
        // The four are movie-live-1, movie-live-2, livemusic-7 and se-se.
        Assert.Equal(4, Service.VerdoIndex.List.Length);
    }

    /// <summary>
    /// The names leave the cache in different ways: by a parent folder, by an absolute path, which
    /// replaces the folder it is combined with, and by a detour, where "a/.." cancels out and the
    /// second ".." leads outside. An empty name is refused as well.
    /// </summary>
    [Theory]
    [InlineData("../movie.verdo")]
    [InlineData("/tmp/packs-test/movie.verdo")]
    [InlineData("a/../../movie.verdo")]
    [InlineData("")]
    public void A_pack_whose_file_name_leads_out_of_the_cache_is_refused(string fileName)
    {
        Start();
        Service.VerdoIndex.Index["movie-live-1"].FileName = fileName;
        TakeCalls();
        Assert.Null(Load("Movie/Live/1.usm"));
        Assert.Contains(Entries, static entry => entry.Kind == LogKind.Warning && entry.Text.Contains("outside of the cache"));
        // The name is checked before the download, so the server isn't asked at all.
        Assert.Empty(TakeCalls());
        // One refused entry must not make the rest of the index unusable.
        Assert.Equal("second movie", Load("Movie/Live/2.usm"));
    }
}
