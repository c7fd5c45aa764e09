namespace Tivane;

/// <summary>Tells the player of a story that has just opened.</summary>
public sealed class ScenarioUnlockPopupView : TivaneViewBase
{
    public enum StoryType
    {
        Main = 0,
        Secret = 1,
        Side = 2,
        Event = 3,
    }

    public sealed class Context : TivaneViewContext
    {
        public string Title = "";
        public StoryType StoryType;
        public Action? OnClose;
    }
}
