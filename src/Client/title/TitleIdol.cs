using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>One of the idols on the title. Her mouth moves to what she says.</summary>
public sealed class TitleIdol : Component
{
    [FromScene] private Hopping hopping = null!;
    [FromScene] private Image mouth = null!;

    /// <summary>From closed to wide; a line's mouth movements name them by number, from 1 on.</summary>
    [FromScene] private Sprite[] mouths = [];

    private Step? speech;

    [FromScene] public int CharacterId { get; private set; }

    public void Hop() => hopping.Hop();

    /// <summary>Follows a line that has just begun.</summary>
    public void Speak(string cueName)
    {
        speech?.Stop();
        speech = StartStep(MoveMouth(cueName));
    }

    private IEnumerator MoveMouth(string cueName)
    {
        var start = Game.Time.Now;
        TextAsset? text = null;
        yield return AssetBundleService.Instance.LoadOptionalAssetAsync<TextAsset>(SoundHelper.GetLypSyncPathByCueName(cueName), loaded => text = loaded);
        if (text is null || FieldJson.Read<LipSyncData>(text.Text) is not { } movements) yield break;
        mouth.Object.Active = true;
        foreach (var movement in movements.Timeline)
        {
            yield return Wait.Seconds(start + movement.Sec - Game.Time.Now);
            mouth.Sprite = mouths[Math.Clamp(int.Parse(movement.Key) - 1, 0, mouths.Length - 1)];
        }
        // She has a mouth of her own below it.
        mouth.Object.Active = false;
    }
}
