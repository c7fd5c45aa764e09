namespace Tivane.Tests.Packs;

public sealed class DeliveryTests : PackTest
{
    [Fact]
    public void A_pack_is_fetched_once_and_again_when_it_has_changed()
    {
        Start();
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        Assert.Equal("a long song", Load("LiveMusic/7.awb"));
        Assert.Equal("a long song", Load("LiveMusic/7.awb"));
        Assert.Equal(["index", "movie-live-1", "livemusic-7"], TakeCalls());

        Start();
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        Assert.Equal("a long song", Load("LiveMusic/7.awb"));
        Assert.Equal(["index"], TakeCalls());

        Sounds["Movie/Live/1.usm"] = "a better movie";
        Publish("1.1");
        Start();
        Assert.Equal("a better movie", Load("Movie/Live/1.usm"));
        Assert.Equal("a long song", Load("LiveMusic/7.awb"));
        Assert.Equal(["index", "movie-live-1"], TakeCalls());
        // The old one would lie there for ever.
        Assert.Equal(2, Directory.GetFiles(CacheFolder).Length);
    }

    [Fact]
    public void A_built_in_pack_will_do_until_the_server_has_a_newer_one()
    {
        Install();
        LoadGroup();
        Assert.Equal("effects", Load("Se/Se.awb"));
        Assert.Equal(["index"], TakeCalls());

        Sounds["Se/Se.awb"] = "louder effects";
        Publish("1.1");
        LoadGroup();
        Assert.Equal("louder effects", Load("Se/Se.awb"));
        Assert.Equal(["index", "se-se"], TakeCalls());
        LoadGroup();
        Assert.Equal("louder effects", Load("Se/Se.awb"));
        Assert.Equal(["index"], TakeCalls());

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

    [Theory]
    [InlineData("torn", "", true)]
    [InlineData("full disk", "space", true)]
    [InlineData("long", "more than", false)]
    [InlineData("short", "in place of", false)]
    [InlineData("missing", "HTTP 404", false)]
    [InlineData("damaged", "damaged", false)]
    public void A_download_that_fails_leaves_nothing_and_the_next_try_succeeds_and_the_player_hears_of_what_he_can_mend(string failure, string expected,
        bool isTold)
    {
        Start();
        var good = File.ReadAllBytes(Directory.GetFiles(HostedFolder, "movie-live-1*").Single());
        var installPath = BindoraHelper.GetVerdoInstallPath(Service.VerdoIndex.Index["movie-live-1"].FileName)!;
        if (failure == "full disk")
        {
            if (!FullDisk.TryPut(installPath + ".new")) return;
        }
        else
        {
            Instead["movie-live-1"] = failure switch
            {
                "torn" => new(good, IsTorn: true),
                "long" => new([.. good, 0]),
                "short" => new(good[..^1]),
                "missing" => new("<html>Not here</html>", 404),
                _ => new(new byte[good.Length]),
            };
        }
        Assert.Null(Load("Movie/Live/1.usm"));
        var told = isTold ? ErrorText : Entries.First(static entry => entry is { Kind: LogKind.Warning }).Text;
        Assert.Contains("movie-live-1", told);
        Assert.Contains(expected, told);
        if (isTold) Assert.Contains("movie-live-1", File.ReadAllText(Path.Combine(Loop.Storage.Folder, "reports.log")));
        else Assert.Null(ErrorText);
        Assert.Empty(Directory.GetFiles(CacheFolder));
        Frames();
        Assert.Equal(0, Service.RequestCount());

        Instead.Clear();
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
    }

    [Fact]
    public void A_pack_that_has_been_damaged_since_is_fetched_anew_without_a_word()
    {
        Start();
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        var installPath = BindoraHelper.GetVerdoInstallPath(Service.VerdoIndex.Index["movie-live-1"].FileName)!;
        Start();
        var bytes = File.ReadAllBytes(installPath);
        bytes[^1]++;
        File.WriteAllBytes(installPath, bytes);
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        Assert.Null(ErrorText);
    }

    [Theory]
    [InlineData("")]
    [InlineData("00000000000000000000000000000000")]
    [InlineData("d41d8cd98f00b204e9800998ecf8427e")]
    public void Another_server_may_reckon_hashes_in_its_own_way(string hash)
    {
        for (var start = 0; start < 2; start++)
        {
            Start();
            Service.VerdoIndex.Index["movie-live-1"].HashString = hash;
            Assert.Equal("first movie", Load("Movie/Live/1.usm"));
        }
        Assert.Equal(["index", "movie-live-1", "index"], TakeCalls());
    }

    [Fact]
    public void Half_a_pack_of_old_is_fetched_anew()
    {
        Start();
        var installPath = BindoraHelper.GetVerdoInstallPath(Service.VerdoIndex.Index["movie-live-1"].FileName)!;
        File.WriteAllText(installPath, "half");
        Assert.False(BindoraHelper.IsInstalled(Service.VerdoIndex.Index["movie-live-1"]));
        Assert.Equal("first movie", Load("Movie/Live/1.usm"));
    }

    [Fact]
    public void A_damaged_or_missing_index_is_told_at_once_and_the_next_start_has_it()
    {
        Start();
        Service.VerdoIndex.Version = "";
        var withoutVersion =
            VerdoIndex.ConvertToByte(Service.VerdoIndex, true, ConfigService.Instance.Config.VerdoEncryptKey, ConfigService.Instance.Config.VerdoEncryptIv)!;
        foreach (var answer in new WebAnswer[] { new("no index"), new("", 500), new("", IsTorn: true), new(withoutVersion) })
        {
            Instead["index"] = answer;
            Start();
            Assert.Contains("pack index", ErrorText);
            Assert.Empty(Service.VerdoIndex.List);
        }
        Instead.Clear();
        Start();
        Assert.Null(ErrorText);
        Assert.Equal(4, Service.VerdoIndex.List.Length);
    }

    [Theory]
    [InlineData("../movie.verdo")]
    [InlineData("/tmp/packs-test/movie.verdo")]
    [InlineData("a/../../movie.verdo")]
    [InlineData("")]
    public void A_file_name_that_leads_out_of_the_cache_is_refused(string fileName)
    {
        Start();
        Service.VerdoIndex.Index["movie-live-1"].FileName = fileName;
        TakeCalls();
        Assert.Null(Load("Movie/Live/1.usm"));
        Assert.Contains(Entries, static entry => entry.Kind == LogKind.Warning && entry.Text.Contains("outside of the cache"));
        Assert.Empty(TakeCalls());
        Assert.Equal("second movie", Load("Movie/Live/2.usm"));
    }
}
