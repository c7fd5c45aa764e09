using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An idol on the title screen. Her mouth moves while she speaks.</summary>
public sealed class TitleIdol : Component
{
    [FromScene] private Hopping hopping = null!;
    [FromScene] private Image mouth = null!;

    /// <summary>The mouth pictures, from closed to wide open. The lip-sync data of a voice line refers to them by numbers that start at 1.</summary>
    [FromScene] private Sprite[] mouths = [];

    private Step? speech;

    [FromScene] public int CharacterId { get; private set; }

    public void Hop() => hopping.Hop();

    /// <summary>Moves the idol's mouth to a voice line that has just started.</summary>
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
        // The idol's picture below this one has a closed mouth of its own.
        mouth.Object.Active = false;
    }
}
