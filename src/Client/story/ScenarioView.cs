namespace Tivane;

/// <summary>Plays a story.</summary>
public sealed class ScenarioView : TivaneViewBase
{
    public sealed class ScenarioInfo
    {
        public int ChapterNo;
        public int ScenarioNo;
        public string Title = "";
        public string NextScenarioId = "";
    }

    public sealed class Context : TivaneViewContext
    {
        public ScenarioPlayStruct? ScenarioPlayStruct;
        public ScenarioInfo? ScenarioInfo;
        public Action? OnClose;
    }
}
