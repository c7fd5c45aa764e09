using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the stage and the floor that belong to the music.</summary>
public sealed class LiveStageChanger : Component
{
    [FromScene] private SpriteRenderer? stageImage;
    [FromScene] private MeshRenderer? floorImage;

    public void SetLiveMusicStruct(LiveMusicStruct music) => StartStep(Load(music));

    private IEnumerator Load(LiveMusicStruct music)
    {
        yield return AssetBundleService.Instance.LoadAssetAsync<Sprite>(PathHelper.StageNamePath(music.LiveStage), sprite =>
        {
            if (sprite is not null && stageImage.Exists()) stageImage.Sprite = sprite;
        });
        yield return AssetBundleService.Instance.LoadAssetAsync<Sprite>(PathHelper.FloorNamePath(music.LiveFloor), sprite =>
        {
            if (sprite is not null && floorImage.Exists()) floorImage.Sprite = sprite;
        });
    }
}
