namespace Tivane;

/// <summary>
/// Button for a group of stories: a part of the main story, an event, an idol or a card. Each kind of group has a subclass, which shows the details.
/// </summary>
public abstract class ScenarioGroupButton<T> : Component where T : ScenarioStruct
{
    [FromScene] private Image buttonImage = null!;
    [FromScene] private SceneObject newObject = null!;
    private T story = null!;
    private Action<T>? onClick;

    /// <param name="story">A story of the group. The button passes it to <paramref name="onClick"/>.</param>
    /// <param name="isNew">Whether the group contains a story that the player has not read.</param>
    /// <param name="picturePath">Asset path of the button's picture.</param>
    /// <param name="onClick">Called when the player taps the button.</param>
    /// <returns>The step that loads the picture.</returns>
    protected Step SetGroup(T story, bool isNew, string picturePath, Action<T> onClick)
    {
        (this.story, this.onClick) = (story, onClick);
        newObject.Active = isNew;
        return buttonImage.Load(picturePath);
    }

    private void OnClick() => onClick?.Invoke(story);
}
