namespace Tivane;

/// <summary>A group of stories, by which a menu leads to them: a part of the main story, an event, an idol or a card. Each has a class of its own for what it shows beside its picture.</summary>
public abstract class ScenarioGroupButton<T> : Component where T : ScenarioStruct
{
    [FromScene] private Image buttonImage = null!;
    [FromScene] private SceneObject newObject = null!;
    private T firstStory = null!;
    private Action<T>? onClick;

    /// <param name="stories">Those of the group.</param>
    /// <param name="onClick">Gets the first of them.</param>
    /// <returns>The loading of its picture.</returns>
    public Step SetScenarioButton(IReadOnlyList<T> stories, Action<T> onClick)
    {
        (firstStory, this.onClick) = (stories[0], onClick);
        newObject.Active = stories.Any(IsNew);
        Show(firstStory);
        return buttonImage.Load(PicturePath(firstStory));
    }

    protected abstract string PicturePath(T story);

    protected abstract void Show(T story);

    protected virtual bool IsNew(T story) => story.IsNew;

    private void OnClick() => onClick?.Invoke(firstStory);
}
