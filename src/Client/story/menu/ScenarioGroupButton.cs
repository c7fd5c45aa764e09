namespace Tivane;

/// <summary>
/// A group of stories, by which a menu leads to them: a part of the main story, an event, an idol or a card. Each has a class of its own for what it shows
/// beside its picture.
/// </summary>
public abstract class ScenarioGroupButton<T> : Component where T : ScenarioStruct
{
    [FromScene] private Image buttonImage = null!;
    [FromScene] private SceneObject newObject = null!;
    private T story = null!;
    private Action<T>? onClick;

    /// <param name="story">Stands for the group.</param>
    /// <param name="isNew">Something in it has not been read.</param>
    /// <param name="picturePath">Its picture.</param>
    /// <param name="onClick">Gets the story.</param>
    /// <returns>The loading of the picture.</returns>
    protected Step SetGroup(T story, bool isNew, string picturePath, Action<T> onClick)
    {
        (this.story, this.onClick) = (story, onClick);
        newObject.Active = isNew;
        return buttonImage.Load(picturePath);
    }

    private void OnClick() => onClick?.Invoke(story);
}
