namespace Tivane;

/// <summary>Shows the stage and the floor that belong to the music.</summary>
public sealed class LiveStageChanger : Component
{
    [FromScene] private SpriteRenderer? stageImage;
    [FromScene] private MeshRenderer? floorImage;

    public void SetLiveMusicStruct(LiveMusicStruct music)
    {
        stageImage?.Load(PathHelper.StageNamePath(music.LiveStage));
        floorImage?.Load(PathHelper.FloorNamePath(music.LiveFloor));
    }
}
