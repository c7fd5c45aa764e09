namespace Tivane;

/// <summary>The rooms of a club, each for a family of widgets, and the tabs that lead to them.</summary>
public sealed class ClubPage : Component
{
    [FromScene] private List<SceneObject> rooms = [];

    private void OnRoom(int room)
    {
        for (var i = 0; i < rooms.Count; i++) rooms[i].Active = i == room;
    }
}
