using QIR.CORVANTE;
using Tivane.ContentBuilder;
using Tivane.Desktop;
using Tivane.SampleServer;

namespace Tivane.Tests.Framework;

/// <summary>The client as players get it: its own start-up scene, the content that the builder has made, and the sample server that hosts it.</summary>
public sealed class StartUpTests : GameTest
{
    private readonly GameServer server;

    public StartUpTests() : base(change: static options => options with
    {
        IsPackaged = true,
        BuiltInFolder = ProgramFolders.BuiltIn,
        Version = new DeliverySettings().ApplicationVersion,
    })
    {
        SceneTypes.Register(typeof(BootstrapKernel).Assembly);
        Loop.Assets.Mount(AssetPackage.Open(ProgramFolders.ProgramAssets));
        server = new(new()
        {
            Clock = Clock,
            IsClockManual = true,
            StateFolder = Path.Combine(Loop.Storage.Folder, "server"),
            ContentFolder = ProgramFolders.Content,
            DownloadFolder = ProgramFolders.Delivery,
        });
        _ = server.Start();
        BootstrapKernel.ChooseEnvironmentUrl = _ => server.EnvironmentUrl;
    }

    [Fact]
    public void The_first_start_fetches_what_is_used_and_the_second_the_indexes_alone()
    {
        string[] indexes = ["AssetBundle/Android/index", "Pack/Android/index"];
        Start();
        LookAndHear();
        var calls = TakeCalls();
        Assert.Equal(indexes, calls[..2]);
        Assert.Contains("AssetBundle/Android/Tivane-Jacket-610000001", calls);
        Assert.Contains("Pack/Android/livemusic-610000001", calls);
        Start();
        LookAndHear();
        Assert.Equal(indexes, TakeCalls());
    }

    public override void Dispose()
    {
        BootstrapKernel.ChooseEnvironmentUrl = static configured => configured;
        server.Dispose();
        base.Dispose();
    }

    private void Start()
    {
        Loop.Scenes.Load("Tivane/Bootstrap.scene", SceneMode.Replace);
        Frames(3);
        FramesUntil(static () => ViewService.IsValid && ViewService.Instance.GetView<TitleView>() is not null);
        Frames(120);
        FramesUntil(static () => HttpService.Instance.RequestCount() == 0);
    }

    private void LookAndHear()
    {
        Texture? jacket = null;
        Run(AssetBundleService.Instance.LoadAssetAsync<Texture>(PathHelper.JacketNamePath("610000001"), loaded => jacket = loaded));
        Assert.NotNull(jacket);
        var song = PathHelper.LiveMusicPath("610000001");
        Run(SoundUlvoService.Instance.LoadCueSheet(song, useAwb: true, isEmbed: false));
        Assert.NotNull(SoundUlvoService.Instance.GetCueSheet(song));
    }

    private void Run(System.Collections.IEnumerator routine)
    {
        var step = SoundUlvoService.Instance.StartStep(routine);
        FramesUntil(() => step.HasEnded);
    }

    /// <summary>The content that was asked for since the last call, without hashes and versions.</summary>
    private string[] TakeCalls()
    {
        const string content = "/content/";
        string[] calls = [.. server.Requests.All.Where(static call => call.Path.StartsWith(content)).Select(static call => call.Path[content.Length..].Split('_')[0])];
        server.Requests.Clear();
        return calls;
    }
}
