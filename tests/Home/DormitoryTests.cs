using System.Numerics;
using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>Tests the dormitory, a building with one room for each idol.</summary>
public sealed class DormitoryTests : PlayedGame
{
    private static DormitoryRoomManager Manager => ViewService.Instance.GetView<DormitoryView>()!.Object.GetBelow<DormitoryRoomManager>()!;

    [Fact]
    public void Two_rooms_can_be_swapped_by_taps_or_by_a_drag_and_each_keeps_its_idol()
    {
        Enter();
        var places = Places();
        // Before the player taps the button for swapping, a drag moves no room.
        Driver.Drag("Room1", "Room2", 0.4f);
        Driver.Wait(1);
        Assert.Equal(places, Places());
        Driver.Tap("Swap");
        Driver.Tap("Room1");
        // A locked room can't be swapped.
        Driver.Rest("Room8");
        Driver.Lift();
        Driver.Tap("Room5");
        Driver.Wait(1);
        AssertExchanged(places, 0, 4);
        Driver.Tap("Swap");
        // A room that is dropped outside all other rooms returns to its place, and the player can try again.
        Driver.Drag("Room2", "60,300", 0.4f);
        Driver.Wait(1);
        AssertExchanged(places, 0, 4);
        Driver.Drag("Room2", "Room7", 0.4f);
        Driver.Wait(1);
        (places[0], places[4]) = (places[4], places[0]);
        AssertExchanged(places, 1, 6);
        Assert.Equal(["Room5", "Room7", "Room3", "Room4", "Room1", "Room6", "Room2", "Room8", "Room9"],
            Manager.Object.Children.Select(static room => room.Name));
        Driver.ExpectNoError();
    }

    [Fact]
    public void The_back_key_cancels_a_swap_of_rooms_closes_an_opened_room_and_leaves_the_dormitory()
    {
        Enter();
        var places = Places();
        Driver.Tap("Swap");
        Driver.Tap("Room3");
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.Equal(places, Places());
        Driver.Tap("Room6");
        // The player presses the back key while the room is still being enlarged, and then opens the room again.
        Driver.Wait(0.2);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.Equal(places, Places());
        Driver.Tap("Room6");
        Driver.Wait(1);
        var (room, idol) = (Manager.Rooms[5], Manager.Rooms[5].HostMiniCharacter);
        Assert.True(Vector3.Distance(room.PlayerMovableRange.Transform.WorldPosition, idol.Transform.WorldPosition) < 0.1f);
        Assert.True(MathF.Abs(room.Transform.World.M11 / idol.Transform.World.M11 - Manager.Rooms[0].Transform.Scale.X / idol.Transform.Scale.X) < 0.001f);
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.Equal(places, Places());
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Driver.ExpectNoError();
    }

    private void Enter()
    {
        Server.Switches.Set("player trained");
        GoHome();
        Driver.Open("DormitoryView");
        Driver.Wait(0.5);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7],
            Enumerable.Range(1, 9).Where(static number => Manager.Rooms[number - 1] is { IsLock: false, HostMiniCharacter.Character: not null }));
    }

    /// <summary>Returns the position of each room, and the position of its idol.</summary>
    private static (Vector3 Room, Vector3 Idol)[] Places() =>
        [.. Enumerable.Range(1, 9).Select(static number => Manager.Object.Find($"Room{number}")!.Get<DormitoryRoom>()!)
            .Select(static room => (Round(room.Transform.LocalPosition), Round(room.HostMiniCharacter.Transform.WorldPosition)))];

    private static void AssertExchanged((Vector3 Room, Vector3 Idol)[] before, int first, int second)
    {
        var expected = before.ToArray();
        (expected[first], expected[second]) = (expected[second], expected[first]);
        Assert.Equal(expected, Places());
    }

    private static Vector3 Round(Vector3 place) => new(MathF.Round(place.X), MathF.Round(place.Y), MathF.Round(place.Z));
}
