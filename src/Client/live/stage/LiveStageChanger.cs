namespace Tivane;

/// <summary>Shows the stage and the floor that belong to the music.</summary>
public sealed class LiveStageChanger : Component
{
    [FromScene] private SpriteRenderer? stageImage;
    [FromScene] private MeshRenderer? floorImage;

    /// <summary>The floor's front edge, in pieces.</summary>
    [FromScene] private List<SpriteRenderer> edgeImages = [];

    public void SetLiveMusicStruct(LiveMusicStruct music)
    {
        stageImage?.Load(PathHelper.StageNamePath(music.LiveStage));
        floorImage?.Load(PathHelper.FloorNamePath(music.LiveFloor));
        foreach (var edge in edgeImages) edge.Load(PathHelper.FloorNamePath(music.LiveFloor + "_edge"));
    }
}
