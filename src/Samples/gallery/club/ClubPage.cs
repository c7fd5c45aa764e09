namespace Tivane;

/// <summary>Gallery page with several areas, called rooms. Each shows a family of widgets and is opened by a tab.</summary>
public sealed class ClubPage : Component
{
    [FromScene] private List<SceneObject> rooms = [];

    private void OnRoom(int room)
    {
        for (var i = 0; i < rooms.Count; i++) rooms[i].Active = i == room;
    }
}
