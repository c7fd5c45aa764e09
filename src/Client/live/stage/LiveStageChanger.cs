namespace Tivane;

/// <summary>Loads the pictures of the stage and the floor that belong to the song.</summary>
public sealed class LiveStageChanger : Component
{
    [FromScene] private SpriteRenderer? stageImage;
    [FromScene] private MeshRenderer? floorImage;

    /// <summary>The pictures that form the front edge of the floor.</summary>
    [FromScene] private List<SpriteRenderer> edgeImages = [];

    public void SetLiveMusicStruct(LiveMusicStruct music)
    {
        stageImage?.Load(PathHelper.StageNamePath(music.LiveStage));
        floorImage?.Load(PathHelper.FloorNamePath(music.LiveFloor));
        foreach (var edge in edgeImages) edge.Load(PathHelper.FloorNamePath(music.LiveFloor + "_edge"));
    }
}
