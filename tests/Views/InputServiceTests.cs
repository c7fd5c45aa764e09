/*
 * Tests the locking of input and the handling of the back key. Locks are counted, and an active
 * blocker image shows their state in the scene. For the back key, OpenWithHandlers opens views
 * with two handlers each, Press sends one full key stroke, and the handlers write to the shared
 * list, whose order shows which of them was chosen.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Views;

public sealed class InputServiceTests : ViewTest
{
    private readonly List<string> pressed = [];

    /// <summary>
    /// Opens a scene with the input service and its blocker, an invisible image in front of everything that catches all touches while input is
    /// locked.
    /// </summary>
    private InputService WithBlocker()
    {
        var front = Open("""
            <Object name="Front"><Canvas sortingLayerName="Front" /><InputService screen="#Blocker" />
              <Object name="Blocker" anchor="stretch" active="false"><SimpleGraphic color="00000000" /></Object></Object>
            """, "Front.scene");
        return front.Get<InputService>()!;
    }

    [Fact]
    public void Input_locks_can_be_nested_and_one_unlock_too_many_does_no_harm()
    {
        var input = WithBlocker();
        // The blocker is inactive until the first lock, so the search has to include inactive
        // objects.
        var blocker = Loop.Scenes.Get<SimpleGraphic>(includeInactive: true)!.Object;
        for (var i = 0; i < 3; i++) input.Lock();
        // Three locks meet four unlocks. The state is checked before each unlock, so the last
        // round finds input free and unlocks once too often.
        for (var i = 0; i < 4; i++)
        {
            Assert.Equal(new { IsLocked = i < 3, BlocksTouches = i < 3 }, new { input.IsLocked, BlocksTouches = blocker.Active });
            input.Unlock();
        }
        Assert.False(input.IsLocked);
        using (var scope = input.ScopeLock())
        {
            // One lock suffices here, so the surplus unlock has not pushed the count below zero.
            Assert.True(input.IsLocked);
            input.Lock();
            // The scope is disposed here and again at the end of the block. Only the first time
            // may unlock, or the separate lock above would be lost.
            scope.Dispose();
        }
        Assert.True(input.IsLocked);
    }

    [Fact]
    public void While_input_is_locked_neither_touches_nor_keys_reach_a_control()
    {
        var input = WithBlocker();
        Open("<Object name=\"Ok\" size=\"400 400\"><Canvas /><Image /><StandardButton /></Object>", "Ok.scene");
        var clicks = 0;
        Loop.Scenes.Get<StandardButton>()!.OnClick.Add(() => clicks++);
        using var driver = new Engine.Driver(() => Frames());
        driver.Tap("640,360");
        Assert.Equal(1, clicks);
        Loop.Input.Touch(0, TouchPhase.Down, new(640, 360));
        Frames();
        input.Lock();
        // This touch began before the lock, and lifting the finger during it must not click.
        Loop.Input.Touch(0, TouchPhase.Up, new(640, 360));
        Frames();
        driver.Tap("640,360");
        driver.Press(KeyCode.Enter);
        Assert.Equal(1, clicks);
        input.Unlock();
        driver.Tap("640,360");
        // Only the new tap is added, so nothing that happened during the lock is made up for
        // later.
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void The_back_key_calls_the_last_active_handler_of_the_newest_view()
    {
        var (first, second) = (OpenWithHandlers("A"), OpenWithHandlers("B"));
        second[0].SetEvent(() => pressed.Add("B, first"));
        // The handlers of the older view get their events later, which must not put them ahead of
        // the newer view.
        first[1].SetEvent(() => pressed.Add("A, second"));
        first[0].SetEvent(() => pressed.Add("A, first"));
        Press();
        Action last = () => pressed.Add("B, second");
        second[1].SetEvent(last);
        // Another action than the one that was set removes nothing. That is why the real one is
        // kept in a variable.
        second[1].RemoveEvent(() => { });
        Press();
        second[1].RemoveEvent(last);
        // The newer view now has no active handler with an event, so the key falls through to the
        // older view.
        second[0].Object.Active = false;
        Press();
        Input.Lock();
        Press();
        Input.Unlock();
        Frames();
        Assert.Equal(["B, first", "B, second", "A, second"], pressed);
        Input.IsBackButtonEnable = false;
        Press();
        Assert.Equal(3, pressed.Count);
    }

    [Fact]
    public void A_back_key_handler_without_events_clicks_its_first_usable_button()
    {
        Files["A.scene"] = """
            <Scene><Object name="View"><TestView /><BackButtonHandler buttons="#Hidden #Off #On #Other" />
              <Object name="Hidden" active="false"><StandardButton /></Object><Object name="Off"><StandardButton interactable="false" /></Object>
              <Object name="On"><StandardButton /></Object><Object name="Other"><StandardButton /></Object></Object></Scene>
            """;
        var view = Add("A");
        // Inactive buttons are included so that a wrong click on the hidden one would show up in
        // the list.
        foreach (var button in view.Object.GetAllBelow<StandardButton>(includeInactive: true)) button.OnClick.Add(() => pressed.Add(button.Name));
        Press();
        Assert.Equal(["On"], pressed);
        foreach (var button in view.Object.GetAllBelow<StandardButton>()) button.Interactable = false;
        Assert.False(view.Get<BackButtonHandler>()!.Execution());
    }

    private BackButtonHandler[] OpenWithHandlers(string name)
    {
        Files[$"{name}.scene"] = "<Scene><Object name=\"View\"><TestView /><Object name=\"First\"><BackButtonHandler /></Object><Object name=\"Second\"><BackButtonHandler /></Object></Object></Scene>";
        return [.. Add(name).Object.GetAllBelow<BackButtonHandler>()];
    }

    private void Press()
    {
        Loop.Input.KeyDown(new(KeyCode.Escape));
        Frames();
        // Releasing the key and running a frame lets the next call count as a new press.
        Loop.Input.KeyUp(KeyCode.Escape);
        Frames();
    }
}
