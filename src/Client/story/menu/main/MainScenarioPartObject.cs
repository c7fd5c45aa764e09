namespace Tivane;

/// <summary>Button for a part of the main story, with a summary of what happens in it.</summary>
public sealed class MainScenarioPartObject : ScenarioGroupButton<MainScenarioStruct>
{
    [FromScene] private StandardText partNumText = null!, titleText = null!, digestText = null!;

    public void SetPartObject(MainScenarioStruct part, Action<MainScenarioStruct> onSelectPart)
    {
        partNumText.SetTextParams(part.PartNo);
        titleText.SetTextParams(part.Title);
        digestText.SetTextParams(part.Digest);
        SetGroup(part, part.IsNew, PathHelper.ScenarioPartImagePath(part.KeyVisualImage), onSelectPart);
    }
}
