namespace Tivane;

/// <summary>A part of the main story, with what it is about.</summary>
public sealed class MainScenarioPartObject : ScenarioGroupButton<MainScenarioStruct>
{
    [FromScene] private StandardText partNumText = null!, titleText = null!, digestText = null!;

    protected override string PicturePath(MainScenarioStruct part) => PathHelper.ScenarioPartImagePath(part.KeyVisualImage);

    protected override void Show(MainScenarioStruct part)
    {
        partNumText.SetTextParams(part.PartNo);
        titleText.SetTextParams(part.Title);
        digestText.SetTextParams(part.Digest);
    }
}
