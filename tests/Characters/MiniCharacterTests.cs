using System.Numerics;
using QIR.CORVANTE;
using static Tivane.MiniCharacterHelper;

namespace Tivane.Tests.Characters;

public sealed class MiniCharacterTests : GameTest
{
    private readonly MiniCharacter figure;

    public MiniCharacterTests()
    {
        SceneTypes.Register(typeof(MiniCharacter).Assembly);
        Loop.Assets.Mount(new FolderSource(Path.Combine(AppContext.BaseDirectory, "../../../content")));
        new SceneObject("Services", Scene).Add<AssetBundleService>();
        figure = new SceneObject("Figure", Scene).Add<MiniCharacter>();
    }

    [Fact]
    public void She_does_what_her_animator_says()
    {
        Dress("101");
        Control("101", LiveMotion);
        figure.PlayMotion("222010302");
        Frames(3);
        Assert.Equal("222010302", figure.Character!.Get<Animator>()!.CurrentState()!.Name);
    }

    private void Dress(string dressId)
    {
        figure.StartStep(figure.SetLoadCharacterAsset(dressId, false));
        FramesUntil(() => figure.Character is not null);
    }

    private void Control(string dressId, string type)
    {
        figure.StartStep(LoadCharacterContoroller(dressId, type, figure.SetLoadedCharacterController));
        FramesUntil(() => figure.Character!.Get<Animator>()!.Controller is not null);
    }
}
