/*
 * Plays charts through the game's live player and compares judgements, score, dancers, monitors
 * and sound with expected values. A test typically writes a chart into Files, schedules touches on
 * stage.Hand and calls Begin; PlayUntil then moves the hand and runs single frames until a
 * condition holds, and the counters of Player are checked. Chart rows hold a time in ms, a lane
 * from 0 to 3, a length in ms (0 for a tap) and a number that is 2 for clap notes. Easy reads
 * notes_1.csv and Expert notes_4.csv. Files must be filled before Begin, and counters read before
 * the player's scene is unloaded.
 */
using System.Globalization;
using System.Text;
using QIR.CORVANTE;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Live;

/// <summary>Plays whole songs on the game's stage, with touches at exactly defined times.</summary>
public sealed class LiveTests : SceneTest
{
    private readonly LiveStage stage;

    /// <summary>
    /// xUnit creates a new instance for each test case, so each case starts with its own stage and
    /// no touches left over from another.
    /// </summary>
    public LiveTests()
    {
        stage = new(Scene, Desktop.ProgramFolders.Content);
        // Tests add their charts to Files after this mount, so they must fill this same object and
        // not replace it.
        Loop.Assets.Mount(Files);
        Frames();
    }

    /// <summary>
    /// Looks the player up at each use, so a test that begins several songs doesn't keep one from a
    /// scene it has unloaded.
    /// </summary>
    private static SoundGamePlayer Player => LiveStage.Player;

    [Theory]
    [InlineData("610000001", 30)]
    [InlineData("610000001", 144)]
    [InlineData("610000002", 60)]
    [InlineData("610000003", 60)]
    public void Touches_on_the_beat_are_judged_perfect_at_every_frame_rate(string music, int framesPerSecond)
    {
        var rows = LiveStage.ReadChart(music, DifficultyType.Expert);
        foreach (var row in rows) stage.Hand.Touch(row.Time, row.Lane, row.Length);
        // The song goes on for 4000 ms after the start of the last row, which leaves time to judge
        // that note, and its end if it is long.
        Begin(music, DifficultyType.Expert, rows[^1].Time + 4000);
        PlayToTheEnd(framesPerSecond);
        // A long note is judged twice, at its start and at its end, a short one only once.
        var judgements = rows.Sum(row => row.Length > 0 ? 2 : 1);
        Assert.Equal(new Judgements(Perfect: judgements, Great: 0, Good: 0, Miss: 0, Combo: judgements), Counts());
        // The grades are all equal, but Score raises the bonus as the combo grows, so this also
        // checks that the combo is never broken.
        Assert.Equal(Score(Enumerable.Repeat(0.12f, judgements)), Player.ScoreCount);
        Assert.Equal(LiveDirectedManager.FinishType.ParfectFullCombo, Player.GetFinishType());
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void Late_notes_missed_notes_and_long_notes_released_too_early_are_judged_correctly(int framesPerSecond)
    {
        var chart = new StringBuilder();
        // Grades are added in the order in which the judgements fall, because Score derives the
        // combo from that order.
        var (grades, time) = (new List<float>(), 3000L);
        // A frame takes up to 33 ms, and two judgements are only 45 ms apart: so a touch must be judged by its exact time, not by its frame.
        for (var i = 0; i < 40; i++, time += 700)
        {
            // Lanes repeat after 4 notes and cases after 5, so the 40 notes bring each case to
            // each lane exactly twice.
            chart.Append(CultureInfo.InvariantCulture, $"{time},{i % 4},{(i % 5 == 4 ? 300 : 0)},0,\n");
            // Exact touches are Perfect, 78 ms late is Great, 125 ms early is Good, and no touch
            // is a miss. Each case adds the grades that its note should earn, and a long note adds
            // two.
            switch (i % 5)
            {
                case 0: stage.Hand.Touch(time, i % 4, 0); grades.Add(0.12f); break;
                case 1: stage.Hand.Touch(time + 78, i % 4, 0); grades.Add(0.08f); break;
                case 2: stage.Hand.Touch(time - 125, i % 4, 0); grades.Add(0.04f); break;
                case 3: grades.Add(0); break;
                // The long note is released in the middle, so its end is missed.
                default: stage.Hand.Touch(time, i % 4, 60); grades.AddRange([0.12f, 0]); break;
            }
        }
        Files["Tivane/LiveData/Mixed/notes_1.csv"] = chart.ToString();
        Begin("Mixed", DifficultyType.Easy, time + 2000);
        PlayToTheEnd(framesPerSecond);
        // Each case occurs 8 times. Perfect is 8 taps and 8 long starts, Miss is 8 untouched notes
        // and 8 long ends. The combo runs over cases 0, 1 and 2 and breaks at case 3; case 4 gets
        // one hit and then a miss, so 3 is the longest.
        Assert.Equal(new Judgements(Perfect: 16, Great: 8, Good: 8, Miss: 16, Combo: 3), Counts());
        Assert.Equal(Score(grades), Player.ScoreCount);
        Assert.Equal(LiveDirectedManager.FinishType.Normal, Player.GetFinishType());
    }

    [Fact]
    public void The_same_touches_get_the_same_score_at_every_frame_rate_and_despite_long_frames()
    {
        const int End = 40_000;
        // Only notes that end at least a second before the song does are kept, so late touches and
        // releases still fall within it.
        var rows = LiveStage.ReadChart("610000001", DifficultyType.Expert).TakeWhile(static row => row.Time + row.Length < End - 1000).ToList();
        Files["Tivane/LiveData/Human/notes_4.csv"] = string.Concat(rows.Select(static row => $"{row.Time},{row.Lane},{row.Length},0,\n"));
        // The touches are early or late. Some notes get no touch, others two, and long notes are released too early or too late.
        var (random, free) = (new Random(5), new long[4]);
        // The seed is fixed and the touches are scheduled once, before the runs, so each run gets
        // the same ones. Of twelve equally likely draws, one gives no touch, one gives two and ten
        // give one.
        foreach (var (time, lane, length) in rows)
            for (var strike = random.Next(12) switch { 0 => 0, 1 => 2, _ => 1 }; strike > 0; strike--)
            {
                // Adding two draws gives offsets up to 140 ms either way, with small ones more
                // frequent. A touch can't begin before its lane is free, and it lasts at least 20
                // ms even where the length is 0 and the draw negative.
                var (at, held) = (Math.Max(free[lane], time + random.Next(-70, 71) + random.Next(-70, 71)), Math.Max(20, length + random.Next(-70, 120)));
                stage.Hand.Touch(at, lane, held);
                // The gap of 15 ms keeps two touches in one lane from overlapping or meeting at
                // the same moment.
                free[lane] = at + held + 15;
            }
        var results = new List<(Judgements Counts, int Score)>();
        foreach (var (framesPerSecond, stall, hasFingers) in new[] { (60, 0.0, false), (30, 0, false), (120, 0, true), (60, 0.3, true), (20, 1.2, false) })
        {
            stage.Hand.HasFingers = hasFingers;
            Begin("Human", DifficultyType.Expert, End);
            for (var frame = 1; Player.PlayState != SoundGamePlayer.State.PlayEnd; frame++)
            {
                // With a stall, every hundredth frame lasts 0.3 or 1.2 seconds, long enough for
                // several touches to fall into one frame.
                var seconds = stall > 0 && frame % 100 == 0 ? stall : 1.0 / framesPerSecond;
                stage.Hand.Move(seconds * 1000);
                Frames(1, seconds);
            }
            // The counters belong to the player in the scene that is unloaded next, so they are
            // copied first.
            results.Add((Counts(), Player.ScoreCount));
            Game.Scenes.Unload(Player.Object.Scene);
            Frames(3);
        }
        var (perfect, great, good, miss, _) = results[0].Counts;
        // Equal results would prove little if a kind of judgement hardly occurred, so each of the
        // four must occur at least 10 times.
        Assert.All((int[])[perfect, great, good, miss], static count => Assert.InRange(count, 10, 200));
        Assert.All(results, result => Assert.Equal(results[0], result));
    }

    [Fact]
    public void With_random_touches_and_long_frames_the_pause_button_works_and_each_note_is_judged_once()
    {
        var rows = LiveStage.ReadChart("610000001", DifficultyType.Expert);
        Begin("610000001", DifficultyType.Expert, rows[^1].Time + 2000);
        PlayUntil(static () => Player.GetSoundTime() > 100, 60);
        // Fingers 0 to 5 press lanes at random; the number after them, 6, is kept for the pause
        // button, so the two never share a finger.
        var (random, fingers, pauses) = (new Random(1), new bool[6], 0);
        var pause = ScreenFinder.PlaceOf("Fit/Pause");
        while (Player.PlayState != SoundGamePlayer.State.PlayEnd)
        {
            for (var moves = random.Next(4); moves > 0; moves--)
            {
                var finger = random.Next(fingers.Length);
                // Each draw toggles a finger between down and up. The lane is drawn anew, so a
                // finger may be lifted over another lane than the one it pressed.
                fingers[finger] = !fingers[finger];
                var lane = ScreenFinder.PlaceOf($"Field/Touch{random.Next(1, 5)}");
                // The touch is stamped up to 30 ms after the present moment, so its time can
                // differ from the start of a frame.
                Loop.Input.Touch(finger, fingers[finger] ? TouchPhase.Down : TouchPhase.Up, lane, Loop.Time.RealMoment + random.NextDouble() * 0.03);
            }
            if (random.Next(150) == 0)
            {
                Loop.Input.Touch(fingers.Length, TouchPhase.Down, pause);
                Frames();
                Assert.True(Player.PauseFlag);
                pauses++;
                Loop.Input.Touch(fingers.Length, TouchPhase.Up, pause);
                // The pause lasts 1 to 19 frames and is then ended directly, without the pause
                // menu.
                Frames(random.Next(1, 20));
                Player.Pause(false);
            }
            // About one frame in 60 lasts up to a second; the others take 1 to 41 ms.
            Frames(1, random.Next(60) == 0 ? random.NextDouble() : 0.001 + random.NextDouble() * 0.04);
        }
        Assert.InRange(pauses, 10, 100);
        // A note judged twice or not at all would change this sum, whatever the random touches
        // were worth.
        Assert.Equal(rows.Sum(static row => row.Length > 0 ? 2 : 1), Player.PerfectCount + Player.GreatCount + Player.GoodCount + Player.MissCount);
    }

    [Theory]
    [InlineData(60, 60)]
    [InlineData(60, 25)]
    [InlineData(30, 144)]
    public void Replayed_touches_get_the_same_judgements_at_every_frame_rate(int framesPerSecond, int framesPerSecondThen)
    {
        var chart = new StringBuilder();
        // The touches are up to 160 ms early or late, but never exactly at the limit between two judgements. Many overlap with the next touch.
        for (var (i, time) = (0, 3005); i < 80; i++, time += 450)
        {
            chart.Append(CultureInfo.InvariantCulture, $"{time},{i % 4},{(i % 3 == 2 ? 300 : 0)},0,\n");
            // Offsets run from -160 to 159 ms. For i = 2 the long note starts at 3905, the offset
            // is 74 - 160 = -86 and the touch lasts 234 ms: it goes down at 3819 and up at 4053,
            // 152 ms before the note's end at 4205.
            stage.Hand.Touch(time + i * 37 % 320 - 160, i % 4, i % 3 == 2 ? 200 + i * 17 % 200 : i % 5 * 100);
        }
        Files["Tivane/LiveData/Again/notes_1.csv"] = chart.ToString();
        Begin("Again", DifficultyType.Easy, 41_000, replay: ReplayManager.State.Rec);
        PlayToTheEnd(framesPerSecond);
        var played = Counts();
        // Each judgement must occur at least 5 times, otherwise the comparison with the replay
        // would say little about it.
        Assert.All((int[])[played.Perfect, played.Great, played.Good, played.Miss], static count => Assert.InRange(count, 5, 60));
        Game.Scenes.Unload(Player.Object.Scene);
        Frames(3);

        // The second run plays back what the first one recorded, so the recording has to be
        // finished before this starts.
        Begin("Again", DifficultyType.Easy, 41_000, replay: ReplayManager.State.Play);
        PlayToTheEnd(framesPerSecondThen);
        Assert.Equal(played, Counts());
    }

    [Theory]
    [InlineData(1, 47)]
    [InlineData(3, 55)]
    [InlineData(5, 73)]
    [InlineData(7, 164)]
    public void The_faster_the_notes_are_the_later_they_may_be_hit(int speed, int latestPerfect)
    {
        Files["Tivane/LiveData/Fast/notes_1.csv"] = "3000,0,0,0,\n4000,0,0,0,\n";
        // The two touches enclose the limit: at latestPerfect the note is still Perfect, and 2 ms
        // later it is Great. At speed 1 these are 47 and 49 ms.
        stage.Hand.Touch(3000 + latestPerfect, 0, 0);
        stage.Hand.Touch(4000 + latestPerfect + 2, 0, 0);
        // A higher speed means a shorter hitTime: speed 1 gives 3.5 and speed 7 gives 0.5. The
        // stage is called directly because the helper Begin has no parameter for it.
        stage.Begin(() => Frames(), "Fast", DifficultyType.Easy, 6000, hitTime: 4 - speed / 2f);
        PlayToTheEnd(60);
        Assert.Equal(new Judgements(Perfect: 1, Great: 1, Good: 0, Miss: 0, Combo: 2), Counts());
    }

    [Fact]
    public void In_automatic_play_every_note_is_judged_as_Good()
    {
        Files["Tivane/LiveData/Auto/notes_1.csv"] = "3000,0,0,0,\n3000,2,0,2,\n3400,1,500,0,\n4200,3,0,3,\n";
        Begin("Auto", DifficultyType.Easy, 6000, isAuto: true);
        PlayToTheEnd(60);
        // Four notes give five judgements, as the one of 500 ms counts twice. Automatic play
        // builds up no combo, so each is worth a plain 400 points.
        Assert.Equal(new Judgements(Perfect: 0, Great: 0, Good: 5, Miss: 0, Combo: 0), Counts());
        Assert.Equal(5 * 400, Player.ScoreCount);
    }

    [Fact]
    public void The_prompt_to_clap_is_shown_until_the_last_clap_note_is_judged_and_returns_after_a_skill()
    {
        Files["Tivane/LiveData/Claps/notes_1.csv"] = "4000,0,0,2,\n5100,1,0,2,\n5700,2,0,2,\n";
        Begin("Claps", DifficultyType.Easy, 7000, isAuto: true);
        var cue = Player.Object.GetAllBelow<CanvasGroup>().Single(static group => group.Object.Name == "Clap");
        var (isSkillShown, seen) = (false, new List<(long Time, float Alpha)>());
        // PlayUntil asks this condition before each frame, so it also serves to sample the prompt
        // once per frame and to start the skill once, in the first frame after 4100 ms.
        PlayUntil(() =>
        {
            var now = Player.GetSoundTime();
            if (!isSkillShown && now > 4100)
            {
                isSkillShown = true;
                Player.PlaySkillAction(-1, 0);
            }
            if (now > 0) seen.Add((now, cue.Alpha));
            return now > 6000;
        }, 60);
        // The prompt to clap fades in when a clap note is halfway to its lane's button. It fades out when the note is judged or a skill is shown.
        Assert.All(Between(0, 2700), static alpha => Assert.Equal(0, alpha));
        Assert.All(Between(2950, 3900), static alpha => Assert.Equal(1, alpha));
        // The skill starts just after 4100 and hides the prompt, although notes at 5100 and 5700
        // are still to come. By 4650 it must be back, and after the last note at 5700 it must go.
        // The gaps between the ranges leave time for the fades.
        Assert.All(Between(4350, 4420), static alpha => Assert.Equal(0, alpha));
        Assert.All(Between(4650, 5600), static alpha => Assert.Equal(1, alpha));
        Assert.All(Between(5900, 6000), static alpha => Assert.Equal(0, alpha));

        IEnumerable<float> Between(long from, long to)
        {
            var alphas = seen.Where(frame => frame.Time >= from && frame.Time <= to).Select(static frame => frame.Alpha).ToList();
            // Assert.All passes on an empty list, so a range without any sampled frame has to fail
            // here.
            Assert.NotEmpty(alphas);
            return alphas;
        }
    }

    [Fact]
    public void A_pause_stops_the_song_and_the_notes_together()
    {
        Files["Tivane/LiveData/Pause/notes_1.csv"] = "3000,0,0,0,\n3300,1,900,0,\n5000,2,0,0,\n";
        foreach (var (time, lane, length) in new[] { (3000, 0, 0), (3300, 1, 900), (5000, 2, 0) }) stage.Hand.Touch(time, lane, length);
        Begin("Pause", DifficultyType.Easy, 7000);
        PlayUntil(() => Player.GetSoundTime() > 2950, 60);
        Player.Pause(true);
        // The position is read only after three more frames, so the check starts from a player
        // that has settled into the pause. The hand isn't moved during these frames; only
        // PlayUntil does that.
        Frames(3);
        var held = Player.GetSoundTime();
        Frames(200);
        Assert.Equal(held, Player.GetSoundTime());
        Player.Pause(false);
        PlayToTheEnd(60);
        // The long note counts twice, so three notes give four judgements.
        Assert.Equal(new { PerfectCount = 4, MissCount = 0, MaxComboCount = 4 }, new { Player.PerfectCount, Player.MissCount, Player.MaxComboCount });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_long_note_held_before_a_pause_is_kept_if_the_finger_is_back_before_the_countdown_ends(bool isBack)
    {
        Files["Tivane/LiveData/Held/notes_1.csv"] = "3000,1,2000,0,\n";
        stage.Hand.HasFingers = true;
        stage.Hand.Touch(3000, 1, 2000);
        Begin("Held", DifficultyType.Easy, 7000);
        PlayUntil(static () => Player.GetSoundTime() > 4000, 60);
        // The touch areas are numbered from 1, so Touch2 is lane 1, where the long note is.
        var lane = ScreenFinder.PlaceOf("Field/Touch2");
        Loop.Input.Touch(5, TouchPhase.Down, ScreenFinder.PlaceOf("Fit/Pause"));
        Frames();
        Assert.True(Player.PauseFlag);
        Loop.Input.Touch(5, TouchPhase.Up, lane);
        // Lifting finger 1 during the pause lets go of the long note. The song must not judge this
        // at once, since the finger may still return.
        Loop.Input.Touch(1, TouchPhase.Up, lane);
        Frames(30);
        // Returning to the game starts a countdown, and PauseFlag stays set until it is over. The
        // finger comes back 60 frames into it, or not at all.
        ViewService.Instance.GetView<LivePausePopupView>()!.OnBackGame();
        Frames(60);
        if (isBack) Loop.Input.Touch(1, TouchPhase.Down, lane);
        while (Player.PauseFlag) Frames();
        PlayToTheEnd(60);
        // The start was judged before the pause. The end is Perfect if the finger came back, and
        // missed otherwise.
        Assert.Equal(new { PerfectCount = isBack ? 2 : 1, MissCount = isBack ? 0 : 1 }, new { Player.PerfectCount, Player.MissCount });
    }

    [Fact]
    public void After_the_whole_computer_has_frozen_for_a_second_the_notes_are_on_the_beat_again()
    {
        var times = Enumerable.Range(0, 10).Select(static i => 3000 + i * 400).ToList();
        // Integer division picks the lane: 3000 / 400 is 7, which gives lane 3, and 3400 / 400 is
        // 8, which gives lane 0.
        Files["Tivane/LiveData/Still/notes_1.csv"] = string.Concat(times.Select(static time => $"{time},{time / 400 % 4},0,0,\n"));
        foreach (var time in times) stage.Hand.Touch(time, time / 400 % 4, 0);
        Begin("Still", DifficultyType.Easy, 8000);
        PlayUntil(static () => Player.GetSoundTime() > 2500, 60);
        var music = Player.Object.GetAllBelow<SoundUlvoLiveBgmPlayer>().Single();
        // The music stands still while one frame of a whole second passes, as in a frozen
        // computer. Notes that followed the frame time would then be a second ahead of the music,
        // and the touches would miss them.
        music.Pause();
        Frames(1, 1);
        music.UnPause();
        PlayToTheEnd(60);
        Assert.Equal(new { PerfectCount = times.Count, MissCount = 0 }, new { Player.PerfectCount, Player.MissCount });
    }

    [Fact]
    public void After_a_jump_in_the_music_notes_and_dancers_continue_from_the_new_position()
    {
        Files["Tivane/LiveData/Jump/notes_1.csv"] = "3000,0,0,0,\n10000,1,0,0,\n15000,2,0,0,\n";
        Files["Tivane/LiveData/Jump/dance.csv"] = "0,222010201,0,3,0.15,\n14000,222010301,0,3,0.15,\n22000,222010201,0,3,0.15,\n";
        stage.Hand.Touch(3000, 0, 0);
        stage.Hand.Touch(15000, 2, 0);
        Begin("Jump", DifficultyType.Easy, 17_000);
        PlayUntil(static () => Player.GetSoundTime() > 4000, 60);
        // The jump passes over the note at 10000, which must count neither as hit nor as missed.
        // That leaves two judgements.
        Player.SetBgmTime(13_000);
        PlayUntil(static () => Player.GetSoundTime() > 14_500, 60);
        // The motion that starts at 14000 is played four times until 22000, so one round takes
        // 2000 ms. At 14500 it has run for 500 ms, a quarter of a round.
        Assert.All(Player.Get<DanceCharacterEventBundle>()!.MiniCharacterList, static dancer => Assert.InRange(dancer!.anime!.NormalizedTime(), 0.2, 0.3));
        PlayToTheEnd(60);
        Assert.Equal(new { PerfectCount = 2, MissCount = 0 }, new { Player.PerfectCount, Player.MissCount });
    }

    [Fact]
    public void A_touch_is_audible_in_the_frame_that_judges_it_and_two_at_once_are_not_louder()
    {
        Files["Tivane/LiveData/Heard/notes_1.csv"] = "3000,0,0,0,\n3500,0,0,0,\n3500,3,0,0,\n";
        foreach (var (time, lane) in new[] { (3000, 0), (3500, 0), (3500, 3) }) stage.Hand.Touch(time, lane, 0);
        Begin("Heard", DifficultyType.Easy, 6000);
        var recording = Loop.Sound.Record();
        // The first round hears the single touch at 3000, the second the two at 3500, which raise
        // the count from 1 to 3 together.
        foreach (var count in new[] { 1, 3 })
        {
            PlayUntil(() => Player.PerfectCount == count, 60);
            var judged = recording.Samples.Length;
            // Silence right up to the judging frame shows that what is heard next comes from this
            // touch and not from an earlier sound.
            Assert.Equal(0, recording.Samples[judged - 1]);
            PlayUntil(() => recording.Samples.Length > judged + Sound.Rate / 5, 60);
            // The recording holds two channels in turn, hence the division by 2. If all samples
            // are silent, the index is -1 and the negative result fails the range check below.
            var heard = recording.Samples[judged..].IndexOfAnyExcept(0) / 2.0 / Sound.Rate;
            Assert.InRange(heard, 0, 1 / 60.0);
            // One limit holds for one touch and for two, about 0.24 of full volume, so two sounds
            // simply added up can't exceed it unnoticed.
            Assert.InRange(recording.Samples[judged..].ToArray().Max(), 0.05f, 8000f / short.MaxValue);
        }
    }

    [Fact]
    public void The_unit_dances_in_time_and_a_dancer_joins_in_again_after_her_skill()
    {
        Files["Tivane/LiveData/Dance/notes_1.csv"] = "3000,0,0,0,\n";
        Files["Tivane/LiveData/Dance/dance.csv"] = "0,222010201,0,3,0.15,\n6000,222010301,0,1,0.15,\n";
        Begin("Dance", DifficultyType.Easy, 9000);
        var dancers = Player.Object.Scene.Roots.SelectMany(root => root.GetAllBelow<DanceMiniCharacter>()).ToList();
        Assert.Equal(6, dancers.Count);
        // The dancers repeat their first motion four times in the six seconds before the next one, whatever its own length is, and even if frames are
        // long.
        foreach (var (time, framesPerSecond) in new[] { (1000, 60), (2000, 10), (2100, 60) })
        {
            PlayUntil(() => Player.GetSoundTime() > time, framesPerSecond);
            // Four rounds in 6000 ms make 1500 ms each, and NormalizedTime counts whole rounds
            // too: at 2100 it should be 1.4. The dancers may be 10 ms off.
            Assert.All(dancers, dancer => Assert.InRange(dancer.anime!.NormalizedTime() * 1500 - Player.GetSoundTime(), -10, 10));
        }
        Player.Get<DanceCharacterManager>()!.PlaySkillDance(2);
        PlayUntil(() => Player.GetSoundTime() > 3500, 60);
        // Only the dancer in slot 2 may leave the common dance.
        Assert.Equal([2], Enumerable.Range(0, 6).Where(slot => dancers[slot].PlaySkillFlag));
        // The dancer's skill starts again before its motion has ended. Afterwards she must still return to the dance of the song.
        Player.Get<DanceCharacterManager>()!.PlaySkillDance(2);
        PlayUntil(() => Player.GetSoundTime() > 5800, 60);
        Assert.DoesNotContain(dancers, dancer => dancer.PlaySkillFlag);
        Assert.All(dancers, dancer => Assert.InRange(dancer.anime!.NormalizedTime() * 1500 - Player.GetSoundTime(), -10, 10));
    }

    [Fact]
    public void A_long_note_is_held_while_one_other_lane_is_pressed_but_not_two_and_so_is_its_recording()
    {
        Files["Tivane/LiveData/Held/notes_1.csv"] = "3000,0,1000,0,\n3500,1,0,0,\n5000,0,1000,0,\n5500,1,0,0,\n5600,2,0,0,\n";
        // The taps are held for 200 ms. At 3500 only lane 1 joins the first long note, but from
        // 5600 to 5700 lanes 1 and 2 are both down during the second.
        foreach (var (time, lane, length) in new[] { (3000, 0, 1000), (3500, 1, 200), (5000, 0, 1000), (5500, 1, 200), (5600, 2, 200) })
            stage.Hand.Touch(time, lane, length);
        foreach (var replay in new[] { ReplayManager.State.Rec, ReplayManager.State.Play })
        {
            Begin("Held", DifficultyType.Easy, 7000, replay: replay);
            PlayToTheEnd(60);
            // Two long starts, three taps and the first long end are Perfect; the second long end
            // is missed. A combo of 6 also means that the tap at 5600 is judged before that miss.
            Assert.Equal(new Judgements(Perfect: 6, Great: 0, Good: 0, Miss: 1, Combo: 6), Counts());
            Game.Scenes.Unload(Player.Object.Scene);
            Frames(3);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_long_note_must_be_held_when_the_item_ends_that_makes_every_judgement_perfect(bool isHeld)
    {
        Files["Tivane/LiveData/Sure/notes_1.csv"] = "3000,0,2000,0,\n";
        if (isHeld) stage.Hand.Touch(3000, 0, 2000);
        Begin("Sure", DifficultyType.Easy, 7000);
        // The item ends after 4000 ms, between the note's start at 3000 and its end at 5000.
        // Without a touch the start is still Perfect through the item, but the end is missed.
        Player.Get<LiveSkillManager>()!.SetupSkill(
            new() { UseLiveItemList = new() { ListData = [new() { EffectType = ItemEffectType.DecisionConfirm, EffectValue = 4000 }] } });
        PlayToTheEnd(60);
        Assert.Equal(new { PerfectCount = isHeld ? 2 : 1, MissCount = isHeld ? 0 : 1 }, new { Player.PerfectCount, Player.MissCount });
    }

    [Fact]
    public void A_skill_that_changes_judgements_to_Good_makes_no_better_judgement_worse()
    {
        Files["Tivane/LiveData/Eased/notes_1.csv"] = "3000,0,500,0,\n4000,1,500,0,\n5000,2,500,0,\n6000,3,0,0,\n";
        stage.Hand.Touch(3000, 0, 500);
        // The three touches start exact, 78 ms late and 125 ms early, and all let go exactly at
        // the note's end. So they earn four Perfects, one Great and one Good; the note at 6000
        // gets no touch.
        stage.Hand.Touch(4078, 1, 422);
        stage.Hand.Touch(4875, 2, 625);
        Begin("Eased", DifficultyType.Easy, 8000);
        var skills = Player.Get<LiveSkillManager>()!;
        var soften = new LiveSkillStruct { EffectList = new() { ListData = [new() { EffectType = SkillEffectType.ChangeGood }] } };
        skills.EnableSkill(new(skills, new(soften, LiveSkillManager.SkillType.LeaderSkill, []), 0, 0));
        PlayToTheEnd(60);
        // This skill turns even a note that the player misses into a Good.
        Assert.Equal(new { PerfectCount = 4, GreatCount = 1, GoodCount = 2, MissCount = 0 },
            new { Player.PerfectCount, Player.GreatCount, Player.GoodCount, Player.MissCount });
    }

    [Theory]
    [InlineData("cut short")]
    [InlineData("empty")]
    [InlineData("another file")]
    public void A_damaged_movie_leaves_its_monitor_dark_and_other_movies_are_still_shown(string damage)
    {
        var packs = BuiltContent.Packs;
        // The callback returns the bytes to use for each film. Paths with "lively" keep theirs;
        // the others get a twentieth of the film, nothing, or the start of a sound file.
        stage.BringSong(packs, "610000001", "100101", (path, film) => path.Contains("lively") ? film : damage switch
        {
            "cut short" => film[..(film.Length / 20)],
            "empty" => [],
            _ => File.ReadAllBytes(Path.Combine(packs, "Se/Se.acb"))[..5000],
        });
        Files["Tivane/LiveData/Damaged/notes_1.csv"] = "3000,0,0,0,\n";
        Files["Tivane/LiveData/Damaged/effect.csv"] = "1,,,0,100001,\n3000,,,0,100021,\n";
        Begin("Damaged", DifficultyType.Easy, 0);
        var monitors = Player.Get<LiveMonitorManager>()!;
        // At 1000 only the first effect row has been reached and no monitor may be lit; at 4000
        // the second row has started an intact film on one.
        foreach (var (time, shown) in new[] { (1000, 0), (4000, 1) })
        {
            PlayUntil(() => Player.GetSoundTime() > time, 60);
            Assert.Equal(shown, Shown());
            // A skill's film must not change what is shown either, nor leave the monitors marked
            // as in use.
            monitors.OnSkillMonitor(0, 0);
            Frames(40);
            Assert.Equal(shown, Shown());
            Assert.False(Player.IsNowUseSkillMonitor());
        }

        int Shown() => monitors.MonitorDataList.Count(static monitor => monitor.Render!.Enabled);
    }

    private static Judgements Counts() =>
        new(Player.PerfectCount, Player.GreatCount, Player.GoodCount, Player.MissCount, Player.MaxComboCount);

    /// <summary>
    /// Computes the expected score from grades in order of judgement. A grade of 0 resets the
    /// combo, and the bonus uses the combo including the present note, so the 51st hit in a row is
    /// the first to get 1.1. Both products are cut to whole numbers one after the other; rounding
    /// once at the end could give another sum.
    /// </summary>
    private static int Score(IEnumerable<float> grades)
    {
        var (score, combo) = (0, 0);
        foreach (var grade in grades)
        {
            combo = grade > 0 ? combo + 1 : 0;
            var bonus = combo switch { > 400 => 1.3f, > 300 => 1.25f, > 200 => 1.2f, > 100 => 1.15f, > 50 => 1.1f, _ => 1f };
            score += (int)((int)(grade * LiveStage.Strength) * bonus);
        }
        return score;
    }

    private void Begin(string music, DifficultyType difficulty, long length, bool isAuto = false, ReplayManager.State replay = ReplayManager.State.None) =>
        stage.Begin(() => Frames(), music, difficulty, length, isAuto, replay);

    private void PlayToTheEnd(int framesPerSecond) => PlayUntil(static () => Player.PlayState == SoundGamePlayer.State.PlayEnd, framesPerSecond);

    /// <summary>
    /// Checks the condition before each frame, so it may run none, and stops up to one frame after
    /// the moment asked for. It has no time limit of its own.
    /// </summary>
    private void PlayUntil(Func<bool> isOver, int framesPerSecond)
    {
        var frame = 1000.0 / framesPerSecond;
        while (!isOver())
        {
            // The hand moves first, so that touches due within this frame are there when the frame
            // is run. It takes milliseconds, Frames takes seconds.
            stage.Hand.Move(frame);
            Frames(1, frame / 1000);
        }
    }

    /// <summary>
    /// Records compare by value, so one assertion covers all five numbers. Combo is the longest
    /// combo, not the current one.
    /// </summary>
    private sealed record Judgements(int Perfect, int Great, int Good, int Miss, int Combo);
}
