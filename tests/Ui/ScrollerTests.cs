/*
 * Drives scrolling lists, pages and banners by method calls, touches and the mouse wheel, and
 * checks where they come to rest. The Open helpers build a list from markup in the middle of the
 * screen, initialise it and run one frame. Cells are 110 apart in the lists and pages, and a glide
 * takes half a second, about 30 frames, so waiting 40 frames lets one finish. Way measures how far
 * a list has advanced, and Ends counts the finished scrolls of a SampleScroller. Touch, Drag and
 * Flick place fingers relative to the screen's centre.
 */
using System.Collections;
using System.Numerics;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Ui;

public sealed class ScrollerTests : SceneTest
{
    /// <summary>
    /// The distance between neighbouring cells: 100 plus a spacing of 10 in OpenList, or pages of
    /// 110 without a spacing in OpenPages.
    /// </summary>
    private const float Space = 110;

    public ScrollerTests() => SceneTypes.Register(typeof(ScrollerBase).Assembly);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_list_glides_from_cell_to_cell_and_stops_at_its_ends(bool isHorizontal)
    {
        var list = OpenList(5, isHorizontal);
        list.ScrollPrev();
        Assert.Equal(new { isCompleteScroll = true, selectedIndex = 0 }, new { list.isCompleteScroll, list.selectedIndex });
        list.ScrollNext();
        Frames(5);
        Assert.False(list.isCompleteScroll);
        // After five frames, the glide has covered six of its thirty parts, 110 * 6 / 30 = 22,
        // because it advances evenly.
        Assert.Equal(Space * 6 / 30, Way(list), 0.1f);
        Frames(26);
        Assert.Equal(new { isCompleteScroll = true, selectedIndex = 1, Position = Space, Ends = 1 },
            new { list.isCompleteScroll, list.selectedIndex, Position = Way(list), list.Ends });
        // A negative number moves forwards: -3 leads from cell 1 to cell 4 at once, without a
        // glide, and still counts as an ended scroll.
        list.ScrollSelectMoment(-3);
        Assert.Equal(new { selectedIndex = 4, Ends = 2, IsLast = true }, new { list.selectedIndex, list.Ends, IsLast = list.IsLastContent() });
        list.ScrollNext();
        // Neither a step beyond the last cell nor a move by 0 may count as a scroll, so Ends stays
        // at 2.
        list.ScrollSelectMoment(0);
        Frames(40);
        Assert.Equal(new { selectedIndex = 4, Ends = 2 }, new { list.selectedIndex, list.Ends });
    }

    [Fact]
    public void An_endless_list_takes_the_shorter_direction_and_moves_its_cells_along()
    {
        var list = OpenList(5, isEndless: true);
        // The selected cell lies in the middle of an endless list, with two cells on either side.
        Assert.Equal([3, 4, 0, 1, 2], list.Order);
        Assert.Equal(0, list.selectedIndex);
        list.OnClickContent(4);
        // The list is already gliding to cell 4, so this second click must be ignored.
        list.OnClickContent(2);
        Frames(40);
        Assert.Equal([2, 3, 4, 0, 1], list.Order);
        Assert.Equal(4, list.selectedIndex);
        // Moves forwards by 8 from cell 4, and 12 modulo 5 is cell 2.
        list.ScrollSelectMoment(-8);
        Frames();
        Assert.Equal([0, 1, 2, 3, 4], list.Order);
        Assert.Equal(2, list.selectedIndex);
        // Positions keep growing instead of starting over: one step back and eight forwards put
        // the middle cell at 7 * 110, so the five cells lie at 5 to 9 times the distance.
        Assert.Equal(Enumerable.Range(5, 5).Select(cell => cell * Space), list.Order.Select(cell => CellOf(list, cell).Position.X));
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(3, 0, 0)]
    [InlineData(1, 100, 0)]
    public void Scrolling_a_list_that_has_nothing_to_scroll_does_nothing(int cells, float size, int spacing)
    {
        // The cases are no cells, cells without a size and a single cell. They could lead to an
        // empty list, a distance of 0 or a step onto the same cell.
        foreach (var isEndless in new[] { false, true })
        {
            var list = OpenList(cells, isEndless: isEndless, size: size, spacing: spacing);
            list.ScrollNext();
            list.ScrollPrev();
            list.OnClickContent(0);
            Flick(-300, 0.1f);
            Frames(150);
            Assert.Equal(new { selectedIndex = 0, isCompleteScroll = true }, new { list.selectedIndex, list.isCompleteScroll });
            // Closes the scene so that the next list doesn't share the screen and its touches with
            // this one.
            list.Object.Scene.Close();
            Frames(2);
        }
    }

    [Fact]
    public void A_flicked_list_stops_exactly_at_a_cell_and_never_turns_back()
    {
        var list = OpenList(9, isEndless: true);
        foreach (var way in new[] { -90, -130, -170, -210, -260, 180 })
        {
            // Puts the list back to its start, so that each flick is judged alone.
            list.Initialize();
            Flick(way, 0.15f);
            var (from, last) = (Way(list), Way(list));
            for (var frame = 0; frame < 180; frame++)
            {
                Frames();
                // A finger moving left, by a negative way, advances the list. Multiplying by -way
                // therefore makes progress in the flick's direction positive, whichever direction
                // it has.
                Assert.True((Way(list) - last) * -way >= -0.01f, $"The list turned back at {last} after a flick by {way}.");
                last = Way(list);
            }
            Assert.Equal(0, last % Space, 0.01f);
            // The list has to glide on by more than 10 after the finger has left it, so a stop at
            // the moment of lifting would fail.
            Assert.True(list.isCompleteScroll && MathF.Abs(last - from) > 10);
        }
    }

    [Fact]
    public void A_list_pulled_beyond_its_start_returns_to_its_first_cell()
    {
        var list = OpenList(3);
        Drag(300);
        // The finger has moved by 300, but the list gives way by less than one cell, since it
        // resists being pulled beyond its start.
        Assert.InRange(Way(list), -Space, -50);
        // Lifts the finger a second later, so that it was at rest before and gives the list no
        // speed of its own.
        Touch(TouchPhase.Up, 300, Loop.Time.RealMoment + 1);
        var farthest = Way(list);
        for (var frame = 0; frame < 60; frame++)
        {
            Frames();
            // The list must come back without moving outwards again and without overshooting its
            // first cell by more than 0.5.
            Assert.True(Way(list) >= farthest - 0.01f && Way(list) <= 0.5f, $"The list did not return steadily: {farthest} to {Way(list)}.");
            farthest = Way(list);
        }
        Assert.Equal(new { Position = 0f, selectedIndex = 0, Ends = 1 }, new { Position = Way(list), list.selectedIndex, list.Ends });
    }

    [Fact]
    public void A_step_waiting_for_a_scroll_continues_when_a_finger_stops_the_scroll()
    {
        var list = OpenList(5);
        var hasEnded = false;
        IEnumerator Wait()
        {
            yield return list.ScrollSelect(-4);
            hasEnded = true;
        }
        list.StartStep(Wait());
        Frames(10);
        Drag(-20);
        Frames();
        // The touch ends the waiting step, but an interrupted scroll must not count as finished,
        // so Ends is still 0. It becomes 1 only after the finger is lifted and the list has
        // settled.
        Assert.Equal(new { HasEnded = true, isCompleteScroll = true, Ends = 0 }, new { HasEnded = hasEnded, list.isCompleteScroll, list.Ends });
        Touch(TouchPhase.Up, -20, Loop.Time.RealMoment + 1);
        Frames(60);
        Assert.Equal(1, list.Ends);
    }

    [Fact]
    public void A_list_hidden_while_scrolling_finishes_the_scroll_when_shown_again()
    {
        var list = OpenList(5);
        list.ScrollNext();
        // Hides the list after about two thirds of its glide, and the rest has to follow once it
        // is active again.
        Frames(20);
        list.Object.Active = false;
        Frames(5);
        list.Object.Active = true;
        Frames(40);
        Assert.Equal(new { Position = Space, isCompleteScroll = true }, new { Position = Way(list), list.isCompleteScroll });
    }

    [Fact]
    public void The_next_scroll_may_begin_in_the_callback_of_the_last_one()
    {
        var list = OpenList(5);
        // Each arrival starts the next scroll. The chain ends by itself, because ScrollNext does
        // nothing at the last cell and so causes no further arrival.
        list.Arrived = list.ScrollNext;
        list.ScrollNext();
        // The first glide is over after about 30 frames, so at 45 the second one is under way.
        Frames(45);
        Assert.Equal(new { isCompleteScroll = false, Ends = 1 }, new { list.isCompleteScroll, list.Ends });
        Frames(100);
        Assert.Equal(new { selectedIndex = 4, isCompleteScroll = true }, new { list.selectedIndex, list.isCompleteScroll });
    }

    [Fact]
    public void A_notch_of_the_mouse_wheel_scrolls_a_list_by_one_cell()
    {
        var list = OpenList(5);
        Loop.Input.Wheel(Loop.Screen.Size / 2, new(0, -1));
        Frames(40);
        Assert.Equal(new { Position = Space, selectedIndex = 1 }, new { Position = Way(list), list.selectedIndex });
    }

    [Fact]
    public void A_short_flick_turns_one_page_and_moves_the_page_indicator()
    {
        var pages = OpenPages<FlickScroller>(3);
        Assert.Equal(0, LitOf(pages));
        // A page turns only from a distance of 60, so 59 leaves the list at rest and one more step
        // starts the turn.
        Drag(-59);
        Assert.True(pages.isCompleteScroll);
        Touch(TouchPhase.Move, -60);
        Frames();
        // The same finger moves on far beyond 60, yet its touch may turn only one page.
        Touch(TouchPhase.Move, -300);
        Touch(TouchPhase.Up, -300);
        Frames(40);
        Assert.Equal(new { selectedIndex = 1, Lit = 1 }, new { pages.selectedIndex, Lit = LitOf(pages) });
        pages.ScrollPrev();
        // This call comes while the first one still glides and is ignored, so the list goes from
        // page 1 to 0. The later call then wraps round from 0 to 2.
        pages.ScrollPrev();
        Frames(40);
        pages.ScrollPrev();
        Frames(40);
        Assert.Equal(new { selectedIndex = 2, Lit = 2 }, new { pages.selectedIndex, Lit = LitOf(pages) });
        // Initialising again must replace the lights, not add three more.
        pages.Initialize();
        pages.OnSelectIndicatorPosition(1);
        Assert.Equal(new { Lights = 3, Lit = 1 }, new { Lights = LightsOf(pages).Count, Lit = LitOf(pages) });
    }

    [Fact]
    public void At_the_last_page_the_page_indicator_stays_where_it_is()
    {
        var pages = OpenPages<FlickScroller>(2, isEndless: false);
        // The second and third turn have no page to go to, and the light must not move on without
        // the list.
        for (var turn = 0; turn < 3; turn++)
        {
            pages.ScrollNext();
            Frames(40);
        }
        Assert.Equal(new { selectedIndex = 1, Lit = 1 }, new { pages.selectedIndex, Lit = LitOf(pages) });
    }

    [Fact]
    public void A_swipe_turns_the_page_even_if_another_finger_leaves_the_list_meanwhile()
    {
        var pages = OpenPages<FlickScroller>(3);
        Drag(-20);
        Touch(TouchPhase.Down, 100, finger: 1);
        Frames();
        Touch(TouchPhase.Move, 80, finger: 1);
        Frames();
        // Finger 0 has moved by only 20 when it leaves, too little for a turn. Finger 1 has then
        // gone from 100 to 80, and its next move to 20 brings it to 80 in all, past the limit of
        // 60.
        Touch(TouchPhase.Up, -20);
        Frames();
        Touch(TouchPhase.Move, 20, finger: 1);
        Frames(40);
        Assert.Equal(1, pages.selectedIndex);
    }

    [Fact]
    public void Cells_of_a_curved_list_follow_the_curve_and_go_straight_beyond_its_ends()
    {
        var list = Open<SampleCurve>(7, false, 100,
            """isHorizontal="false" isUnlimitedScroll="true" startPosition="#Upper" controlPosition="#Pull" endPosition="#Lower" """);
        for (var turn = 0; turn < 3; turn++)
        {
            // The curve ends at x = 80 and its control point is at x = -80, so the cell in the middle is at x = 0.
            Assert.Equal([80, 80, 20, 0, 20, 80, 80],
                Enumerable.Range(0, 7).Select(cell => CellOf(list, cell).WorldPosition).OrderBy(place => -place.Y).Select(place => MathF.Round(place.X)));
            list.ScrollNext();
            Frames(40);
        }
        Assert.Equal(3, list.selectedIndex);
    }

    [Fact]
    public void An_endless_list_of_two_pages_shows_both_of_them_while_they_turn()
    {
        var pages = OpenPages<FlickScroller>(2);
        // Turning both ways makes the one hidden page change sides. The turns add up to one
        // forwards, so page 1 is selected at the end.
        foreach (var isNext in new[] { true, true, false, false, true })
        {
            if (isNext) pages.ScrollNext();
            else pages.ScrollPrev();
            Frames(10);
            // While the pages turn, there is one on each side of the window's centre.
            var places = pages.Get<ScrollView>()!.Content.Object.Children.Select(page => page.Transform.Position.X - Way(pages)).ToArray();
            Assert.Contains(places, place => place is > 0 and < Space);
            Assert.Contains(places, place => place is < 0 and > -Space);
            Frames(30);
        }
        Assert.Equal(1, pages.selectedIndex);
    }

    [Fact]
    public void Banners_turn_automatically_and_wait_longer_after_a_touch()
    {
        var banners = OpenPages<BannerScroller>(4);
        // Initialising the banners again must not make them turn faster.
        banners.Initialize();
        // A turn comes after about 300 frames: none may have begun after 297, and 40 more are
        // enough to begin and finish it.
        Frames(297);
        Assert.Equal(new { selectedIndex = 0, isCompleteScroll = true }, new { banners.selectedIndex, banners.isCompleteScroll });
        Frames(40);
        Assert.Equal(new { selectedIndex = 1, Lit = 1 }, new { banners.selectedIndex, Lit = LitOf(banners) });
        Frames(200);
        // A drag of 30 is too short to turn a page, so it only restarts the wait. Without it, the
        // next turn would fall within the 290 frames that follow.
        Drag(30);
        Touch(TouchPhase.Up, 30);
        Frames(290);
        Assert.Equal(1, banners.selectedIndex);
        Frames(60);
        Assert.Equal(2, banners.selectedIndex);
    }

    /// <summary>
    /// An advancing list moves its content left or up, so x falls in a horizontal list and y grows
    /// in a vertical one. As the other coordinate stays 0, y - x grows with progress in both.
    /// </summary>
    private static float Way(ScrollerBase list)
    {
        var place = list.Get<ScrollView>()!.Content.Position;
        return place.Y - place.X;
    }

    private static Transform CellOf(ScrollerBase list, int cell) => list.Get<ScrollView>()!.Content.Object.Children[cell].Transform;

    private static IReadOnlyList<SceneObject> LightsOf(ScrollerBase pages) => pages.Object.Find("Lights")!.Children;

    /// <summary>
    /// Returns the position of the lit light, or -1 if none is lit.
    /// </summary>
    private static int LitOf(ScrollerBase pages) => LightsOf(pages).ToList().FindIndex(light => light.Name == "Lit");

    private SampleScroller OpenList(int cells, bool isHorizontal = true, bool isEndless = false, float size = 100, float spacing = 10) =>
        Open<SampleScroller>(cells, isHorizontal, size,
            $"""isUnlimitedScroll="{isEndless}" isHorizontal="{isHorizontal}" spacing="{spacing}" minScrollVelocity="60" """);

    /// <summary>
    /// Passes null for isHorizontal, which switches off both directions of the ScrollView, so pages
    /// turn only through their scroller. The prefab files must exist before Open reads the markup
    /// that names them.
    /// </summary>
    private T OpenPages<T>(int pages, bool isEndless = true) where T : FlickScroller
    {
        Files["UI/Lit.prefab"] = """<Object name="Lit" />""";
        Files["UI/Light.prefab"] = """<Object name="Light" />""";
        return Open<T>(pages, null, 110,
            $"""isUnlimitedScroll="{isEndless}" selectedIndicatorTemplate="Lit.prefab" indicatorTemplate="Light.prefab" indicatorGroup="#Lights" """);
    }

    /// <summary>Opens a list in the middle of the screen.</summary>
    private T Open<T>(int cells, bool? isHorizontal, float size, string fields) where T : ScrollerBase
    {
        // C# writes a bool as True or False, but the markup has them in lower case, hence the
        // replacements. The list covers 600 by 600 to catch touches, while the window in its
        // middle is only one cell in size.
        var list = Open($"""
            <Object name="Screen"><Canvas /><Object name="List" size="600 600"><SimpleGraphic />
              <ScrollView content="#Cells" horizontal="{isHorizontal == true}" vertical="{isHorizontal == false}" />
              <{typeof(T).Name} scrollRect="#List" scrollSeconds="0.5" {fields.Replace("True", "true").Replace("False", "false")} />
              <Object name="Window" size="100 100"><Object name="Cells" anchor="top left" size="100 100">
                {string.Concat(Enumerable.Range(0, cells).Select(cell => $"""<Object name="Cell{cell}" size="{size} {size}" />"""))}
              </Object></Object>
              <Object name="Lights" />
              <Object name="Upper" pos="80 200" /><Object name="Pull" pos="-80 0" /><Object name="Lower" pos="80 -200" />
            </Object></Object>
            """.Replace("True", "true").Replace("False", "false")).Find("Screen/List")!.Get<T>()!;
        list.Initialize();
        Frames();
        return list;
    }

    /// <summary>
    /// The x is measured from the screen's centre, and a time can be given to make a touch come
    /// later than the current moment.
    /// </summary>
    private void Touch(TouchPhase phase, float x, double? time = null, int finger = 0) =>
        Loop.Input.Touch(finger, phase, new Vector2(x, 0) + Loop.Screen.Size / 2, time);

    /// <summary>Presses a finger down, moves it sideways by <paramref name="x"/> and keeps it down.</summary>
    private void Drag(float x)
    {
        Touch(TouchPhase.Down, 0);
        Frames();
        // A short first move of 10 in the same direction comes before the full distance, both
        // within one frame.
        Touch(TouchPhase.Move, MathF.Sign(x) * 10);
        Touch(TouchPhase.Move, x);
        Frames();
    }

    /// <summary>Presses a finger down, moves it evenly sideways by <paramref name="x"/> and lifts it.</summary>
    private void Flick(float x, float seconds)
    {
        Touch(TouchPhase.Down, 0);
        // At 60 frames a second, 0.15 seconds are 9 frames, so a flick by -90 moves the finger by
        // 10 in each.
        var frames = (int)MathF.Round(seconds * 60);
        for (var frame = 1; frame <= frames; frame++)
        {
            Frames();
            Touch(TouchPhase.Move, x * frame / frames);
        }
        // No frame passes between the last move and the lift, so the finger leaves while still in
        // motion.
        Touch(TouchPhase.Up, x);
    }
}
