using System.Numerics;
using QIR.CORVANTE;

namespace Tivane.Tests.Home;

/// <summary>The house in which the idols live.</summary>
public sealed class DormitoryTests : PlayedGame
{
    private static DormitoryRoomManager Manager => ViewService.Instance.GetView<DormitoryView>()!.Object.GetBelow<DormitoryRoomManager>()!;

    [Fact]
    public void Two_rooms_change_places_by_taps_and_by_a_drag_and_each_keeps_its_idol()
    {
        Enter();
        var places = Places();
        // Outside an exchange a drag moves nothing.
        Driver.Drag("Room1", "Room2", 0.4f);
        Driver.Wait(1);
        Assert.Equal(places, Places());
        Driver.Tap("Swap");
        Driver.Tap("Room1");
        // A locked room is no place to go to.
        Driver.Rest("Room8");
        Driver.Lift();
        Driver.Tap("Room5");
        Driver.Wait(1);
        AssertExchanged(places, 0, 4);
        Driver.Tap("Swap");
        // Dropped beside all rooms it comes back, and one may try again.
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
    public void The_back_key_leads_from_an_exchange_and_from_a_room_to_the_house_and_then_home()
    {
        Enter();
        var places = Places();
        Driver.Tap("Swap");
        Driver.Tap("Room3");
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Assert.Equal(places, Places());
        Driver.Tap("Room6");
        // Turned round on the way, and looked at again.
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

    /// <summary>Where rooms lie, and where their idols stand.</summary>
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
