using System.Numerics;

namespace Tivane.Tests.Scenes;

/// <summary>A component with one field of every kind that scene files can set.</summary>
internal class SceneWidget : Component
{
    [FromScene] private string text = "";
    [FromScene] public int Count;
    [FromScene] public float? Share = 1;
    [FromScene] public DayOfWeek Day;
    [FromScene] public SceneFlags Flags;
    [FromScene] public Color Color;
    [FromScene] public Rect Area;
    [FromScene] public Vector2[] Points = [];
    [FromScene] public List<string> Words = [];
    [FromScene] public SceneObject? Target;
    [FromScene] public SceneWidget? Friend;
    [FromScene] public IUpdate? Updater;
    [FromScene] public IReadOnlyList<SceneWidget> Friends = [];
    [FromScene] public TextAsset? Picture;
    [FromScene] public Template? Cell;
    [FromScene] public SceneRecord? Single;
    [FromScene] public List<SceneRecord> Records = [];
    [FromScene] public SceneEvent Clicked { get; } = new();
    [FromScene] public SceneEvent<int> Changed = new();
    [FromScene] public int Fussy { set => throw new InvalidOperationException($"{value} is not to my taste"); }
    public int Unmarked;

    public string Text => text;

    /// <summary>The event methods that were called, with their arguments.</summary>
    public List<string> Calls { get; } = [];

    public string TextAtCreation { get; private set; } = "";

    public SceneWidget? FriendAtCreation { get; private set; }

    protected override void OnCreate() => (TextAtCreation, FriendAtCreation) = (text, Friend);

    private void OnTap() => Calls.Add("tap");

    private void OnTab(int tab) => Calls.Add($"tab {tab}");

    private void OnWidget(SceneWidget widget) => Calls.Add($"widget {widget.Name}");

    private System.Collections.IEnumerator OnLong()
    {
        Calls.Add("begin");
        yield return null;
        Calls.Add("end");
    }
}

[Flags]
internal enum SceneFlags { Red = 1, Green = 2, Blue = 4 }

internal struct SceneRecord
{
    public int Number;
    public SceneObject? Icon;
    public SceneWidget? Label;
}

internal sealed class SceneMate : SceneWidget, IUpdate
{
    public void Update() { }
}
