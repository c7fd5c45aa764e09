using System.Collections;

namespace Tivane;

/// <summary>A page: who says what, and how.</summary>
public sealed class ScenarioTalk
{
    /// <summary>Who speaks, by the key on the stage; empty for somebody who isn't there.</summary>
    public required string Key { get; init; }

    public required string Name { get; init; }

    public required string Message { get; init; }

    /// <summary>0 keeps the present one.</summary>
    public required int FaceId { get; init; }

    public required string VoiceCue { get; init; }

    /// <summary>0 for none.</summary>
    public required int EmotionId { get; init; }

    public required string Animation { get; init; }

    public required ScenarioMessageWindow.PageControl PageControl { get; init; }

    /// <summary>Whose name plate it has.</summary>
    public required string NameKey { get; init; }

    public required string OptionPath { get; init; }

    public required bool LipSync { get; init; }

    public static ScenarioTalk Read(List<string> parameters, string reader) => new()
    {
        Key = ScenarioHelper.GetString(parameters, 0, "", reader),
        Name = ScenarioHelper.GetString(parameters, 1, "", reader),
        Message = ScenarioHelper.GetString(parameters, 2, "", reader).Replace("\\n", "\n"),
        FaceId = ScenarioHelper.GetInt(parameters, 3, 0, reader),
        VoiceCue = ScenarioHelper.GetString(parameters, 4, "", reader),
        EmotionId = ScenarioHelper.GetInt(parameters, 5, 0, reader),
        Animation = ScenarioHelper.GetString(parameters, 6, nameof(ScenarioAnimation.Type.ZoomIn), reader),
        PageControl = ScenarioHelper.GetEnum<ScenarioMessageWindow.PageControl>(parameters, 7, ScenarioMessageWindow.PageControl.InputWait, reader),
        NameKey = ScenarioHelper.GetString(parameters, 8, "", reader),
        OptionPath = ScenarioHelper.GetString(parameters, 9, "", reader),
        LipSync = ScenarioHelper.GetBool(parameters, 10, true, reader),
    };
}

/// <summary>A manager that has a part in every page: faces, balloons, voices. They take their turns in the order of the scene.</summary>
public interface IScenarioTalkManager : ScenarioPlayer.IScenarioCommandManager
{
    /// <summary>Loads what the page will need, before the story begins.</summary>
    IEnumerator LoadTalk(ScenarioTalk talk)
    {
        yield break;
    }

    /// <summary>The page opens; its text follows.</summary>
    void BeginTalk(int index, ScenarioTalk talk);

    /// <summary>The player has turned the page, or left it backwards: voices and mouths stop.</summary>
    void EndTalk() { }

    /// <summary>Shows what was there before the page.</summary>
    void BackTalk(int index) { }
}
