using System.Collections;

namespace Tivane;

/// <summary>A page of a story: the parameters of a Talk command.</summary>
public sealed class ScenarioTalk
{
    /// <summary>Key of the speaking character on the stage; empty if the speaker is not on the stage.</summary>
    public required string Key { get; init; }

    public required string Name { get; init; }

    public required string Message { get; init; }

    /// <summary>Id of the speaker's facial expression; 0 keeps the current one.</summary>
    public required int FaceId { get; init; }

    public required string VoiceCue { get; init; }

    /// <summary>Id of the balloon that is shown beside the speaker; 0 for none.</summary>
    public required int EmotionId { get; init; }

    /// <summary>
    /// Name of the animator state that the speaker plays. Unless it is "None", the speaker also steps forward. "ZoomIn" and "ZoomOut" both mean this
    /// step forward alone.
    /// </summary>
    public required string Animation { get; init; }

    public required ScenarioMessageWindow.PageControl PageControl { get; init; }

    /// <summary>Selects the name plate: an idol's id, "97" for the player, "98" for all other speakers.</summary>
    public required string NameKey { get; init; }

    /// <summary>Path of the picture over the speaker's face, such as tears; empty for none.</summary>
    public required string OptionPath { get; init; }

    /// <summary>Whether the speaker's mouth moves to the voice.</summary>
    public required bool LipSync { get; init; }

    /// <param name="reader">Name of the calling method, for the exception's message if a parameter can't be read.</param>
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

/// <summary>
/// A manager that takes part in every page of a story, for example by changing faces, showing balloons or playing voices. If there are several, they
/// are called in the order in which they stand in the scene.
/// </summary>
public interface IScenarioTalkManager : ScenarioPlayer.IScenarioCommandManager
{
    /// <summary>Loads the assets that a page of the story needs. Called for all pages before the story begins.</summary>
    IEnumerator LoadTalk(ScenarioTalk talk)
    {
        yield break;
    }

    /// <summary>Called when a page of the story opens, before its text is shown.</summary>
    void BeginTalk(int index, ScenarioTalk talk);

    /// <summary>
    /// Called when the player turns a page of the story, steps back from it or skips the rest: voices and mouth movements have to stop.
    /// </summary>
    void EndTalk() { }

    /// <summary>Called when the player steps back over a page of the story: restores what the stage showed before that page.</summary>
    void BackTalk(int index) { }
}
