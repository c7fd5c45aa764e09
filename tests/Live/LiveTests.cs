using System.Globalization;
using System.Text;
using QIR.CORVANTE;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Live;

/// <summary>Whole songs on the game's own stage, played by a hand that never errs, or errs on purpose.</summary>
public sealed class LiveTests : SceneTest
{
    private readonly LiveStage stage;

    public LiveTests()
    {
        stage = new(Scene, Desktop.ProgramFolders.Content);
        Loop.Assets.Mount(Files);
        Frames();
    }

    private static SoundGamePlayer Player => LiveStage.Player;

    [Theory]
    [InlineData("610000001", 30)]
    [InlineData("610000001", 144)]
    [InlineData("610000002", 60)]
    [InlineData("610000003", 60)]
    public void Touches_in_time_are_perfect_at_every_frame_rate(string music, int framesPerSecond)
    {
        var rows = LiveStage.ReadChart(music, DifficultyType.Expert);
        foreach (var row in rows) stage.Hand.Touch(row.Time, row.Lane, row.Length);
        Begin(music, DifficultyType.Expert, rows[^1].Time + 4000);
        PlayToTheEnd(framesPerSecond);
        var judgements = rows.Sum(row => row.Length > 0 ? 2 : 1);
        Assert.Equal((judgements, 0, 0, 0, judgements), (Player.PerfectCount, Player.GreatCount, Player.GoodCount, Player.MissCount, Player.MaxComboCount));
        Assert.Equal(Score(Enumerable.Repeat(0.12f, judgements)), Player.ScoreCount);
        Assert.Equal(LiveDirectedManager.FinishType.ParfectFullCombo, Player.GetFinishType());
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void Late_missed_and_broken_notes_count_as_what_they_are(int framesPerSecond)
    {
        var chart = new StringBuilder();
        var (grades, time) = (new List<float>(), 3000L);
        // Frames of a thirtieth of a second are half as long as the narrowest window.
        for (var i = 0; i < 40; i++, time += 700)
        {
            chart.Append(CultureInfo.InvariantCulture, $"{time},{i % 4},{(i % 5 == 4 ? 300 : 0)},0,\n");
            switch (i % 5)
            {
                case 0: stage.Hand.Touch(time, i % 4, 0); grades.Add(0.12f); break;
                case 1: stage.Hand.Touch(time + 78, i % 4, 0); grades.Add(0.08f); break;
                case 2: stage.Hand.Touch(time - 125, i % 4, 0); grades.Add(0.04f); break;
                case 3: grades.Add(0); break;
                // Let go in the middle.
                default: stage.Hand.Touch(time, i % 4, 60); grades.AddRange([0.12f, 0]); break;
            }
        }
        Files["Tivane/LiveData/Mixed/notes_1.csv"] = chart.ToString();
        Begin("Mixed", DifficultyType.Easy, time + 2000);
        PlayToTheEnd(framesPerSecond);
        Assert.Equal((16, 8, 8, 16, 3), (Player.PerfectCount, Player.GreatCount, Player.GoodCount, Player.MissCount, Player.MaxComboCount));
        Assert.Equal(Score(grades), Player.ScoreCount);
        Assert.Equal(LiveDirectedManager.FinishType.Normal, Player.GetFinishType());
    }

    [Fact]
    public void The_same_touches_are_worth_the_same_at_every_frame_rate_and_across_stalls()
    {
        const int End = 40_000;
        var rows = LiveStage.ReadChart("610000001", DifficultyType.Expert).TakeWhile(static row => row.Time + row.Length < End - 1000).ToList();
        Files["Tivane/LiveData/Human/notes_4.csv"] = string.Concat(rows.Select(static row => $"{row.Time},{row.Lane},{row.Length},0,\n"));
        // Fingers of all kinds: late and early ones, some that forget a note, strike twice or stay too long.
        var (random, free) = (new Random(5), new long[4]);
        foreach (var (time, lane, length) in rows)
            for (var strike = random.Next(12) switch { 0 => 0, 1 => 2, _ => 1 }; strike > 0; strike--)
            {
                var (at, held) = (Math.Max(free[lane], time + random.Next(-70, 71) + random.Next(-70, 71)), Math.Max(20, length + random.Next(-70, 120)));
                stage.Hand.Touch(at, lane, held);
                free[lane] = at + held + 15;
            }
        var results = new List<((int Perfect, int Great, int Good, int Miss, int Combo), int Score)>();
        foreach (var (framesPerSecond, stall, hasFingers) in new[] { (60, 0.0, false), (30, 0, false), (120, 0, true), (60, 0.3, true), (20, 1.2, false) })
        {
            stage.Hand.HasFingers = hasFingers;
            Begin("Human", DifficultyType.Expert, End);
            for (var frame = 1; Player.PlayState != SoundGamePlayer.State.PlayEnd; frame++)
            {
                var seconds = stall > 0 && frame % 100 == 0 ? stall : 1.0 / framesPerSecond;
                stage.Hand.Move(seconds * 1000);
                Frames(1, seconds);
            }
            results.Add((Counts(), Player.ScoreCount));
            Game.Scenes.Unload(Player.Object.Scene);
            Frames(3);
        }
        var (perfect, great, good, miss, _) = results[0].Item1;
        Assert.All((int[])[perfect, great, good, miss], static count => Assert.InRange(count, 10, 200));
        Assert.All(results, result => Assert.Equal(results[0], result));
    }

    [Fact]
    public void Among_wild_fingers_and_stalls_the_pause_button_always_answers_and_each_note_is_judged_once()
    {
        var rows = LiveStage.ReadChart("610000001", DifficultyType.Expert);
        Begin("610000001", DifficultyType.Expert, rows[^1].Time + 2000);
        PlayUntil(static () => Player.GetSoundTime() > 100, 60);
        var (random, fingers, pauses) = (new Random(1), new bool[6], 0);
        var pause = ScreenFinder.PlaceOf("Fit/Pause");
        while (Player.PlayState != SoundGamePlayer.State.PlayEnd)
        {
            for (var moves = random.Next(4); moves > 0; moves--)
            {
                var finger = random.Next(fingers.Length);
                fingers[finger] = !fingers[finger];
                var lane = ScreenFinder.PlaceOf($"Field/Touch{random.Next(1, 5)}");
                Loop.Input.Touch(finger, fingers[finger] ? TouchPhase.Down : TouchPhase.Up, lane, Loop.Time.RealMoment + random.NextDouble() * 0.03);
            }
            if (random.Next(150) == 0)
            {
                Loop.Input.Touch(fingers.Length, TouchPhase.Down, pause);
                Frames();
                Assert.True(Player.PauseFlag);
                pauses++;
                Loop.Input.Touch(fingers.Length, TouchPhase.Up, pause);
                Frames(random.Next(1, 20));
                Player.Pause(false);
            }
            Frames(1, random.Next(60) == 0 ? random.NextDouble() : 0.001 + random.NextDouble() * 0.04);
        }
        Assert.InRange(pauses, 10, 100);
        Assert.Equal(rows.Sum(static row => row.Length > 0 ? 2 : 1), Player.PerfectCount + Player.GreatCount + Player.GoodCount + Player.MissCount);
    }

    [Theory]
    [InlineData(60, 60)]
    [InlineData(60, 25)]
    [InlineData(30, 144)]
    public void A_recorded_song_is_played_again_with_the_same_judgements_whatever_the_frames_are_like(int framesPerSecond, int framesPerSecondThen)
    {
        var chart = new StringBuilder();
        // Touches at all distances from their notes but for the very edges of the windows, many with a second finger that stays behind or came before.
        for (var (i, time) = (0, 3005); i < 80; i++, time += 450)
        {
            chart.Append(CultureInfo.InvariantCulture, $"{time},{i % 4},{(i % 3 == 2 ? 300 : 0)},0,\n");
            stage.Hand.Touch(time + i * 37 % 320 - 160, i % 4, i % 3 == 2 ? 200 + i * 17 % 200 : i % 5 * 100);
        }
        Files["Tivane/LiveData/Again/notes_1.csv"] = chart.ToString();
        Begin("Again", DifficultyType.Easy, 41_000, replay: ReplayManager.State.Rec);
        PlayToTheEnd(framesPerSecond);
        var played = Counts();
        Assert.All((int[])[played.Perfect, played.Great, played.Good, played.Miss], static count => Assert.InRange(count, 5, 60));
        Game.Scenes.Unload(Player.Object.Scene);
        Frames(3);

        Begin("Again", DifficultyType.Easy, 41_000, replay: ReplayManager.State.Play);
        PlayToTheEnd(framesPerSecondThen);
        Assert.Equal(played, Counts());
    }

    [Fact]
    public void A_song_that_plays_itself_is_good_and_no_more()
    {
        Files["Tivane/LiveData/Auto/notes_1.csv"] = "3000,0,0,0,\n3000,2,0,2,\n3400,1,500,0,\n4200,3,0,3,\n";
        Begin("Auto", DifficultyType.Easy, 6000, isAuto: true);
        PlayToTheEnd(60);
        Assert.Equal((0, 5, 0, 0), (Player.PerfectCount, Player.GoodCount, Player.MissCount, Player.MaxComboCount));
        Assert.Equal(5 * 400, Player.ScoreCount);
    }

    [Fact]
    public void The_cue_to_clap_stands_until_the_last_announced_clap_is_judged_and_comes_back_after_a_skill()
    {
        Files["Tivane/LiveData/Claps/notes_1.csv"] = "4000,0,0,2,\n5100,1,0,2,\n5700,2,0,2,\n";
        Begin("Claps", DifficultyType.Easy, 7000, isAuto: true);
        var cue = Player.Object.GetAllBelow<CanvasGroup>().Single(static group => group.Object.Name == "Clap");
        var (isSkillShown, seen) = (false, new List<(long Time, float Alpha)>());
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
        // It fades in when half of a note's way is left, and out when the note is judged or the skill comes.
        Assert.All(Between(0, 2700), static alpha => Assert.Equal(0, alpha));
        Assert.All(Between(2950, 3900), static alpha => Assert.Equal(1, alpha));
        Assert.All(Between(4350, 4420), static alpha => Assert.Equal(0, alpha));
        Assert.All(Between(4650, 5600), static alpha => Assert.Equal(1, alpha));
        Assert.All(Between(5900, 6000), static alpha => Assert.Equal(0, alpha));

        IEnumerable<float> Between(long from, long to)
        {
            var alphas = seen.Where(frame => frame.Time >= from && frame.Time <= to).Select(static frame => frame.Alpha).ToList();
            Assert.NotEmpty(alphas);
            return alphas;
        }
    }

    [Fact]
    public void A_pause_holds_the_song_and_the_notes_together()
    {
        Files["Tivane/LiveData/Pause/notes_1.csv"] = "3000,0,0,0,\n3300,1,900,0,\n5000,2,0,0,\n";
        foreach (var (time, lane, length) in new[] { (3000, 0, 0), (3300, 1, 900), (5000, 2, 0) }) stage.Hand.Touch(time, lane, length);
        Begin("Pause", DifficultyType.Easy, 7000);
        PlayUntil(() => Player.GetSoundTime() > 2950, 60);
        Player.Pause(true);
        Frames(3);
        var held = Player.GetSoundTime();
        Frames(200);
        Assert.Equal(held, Player.GetSoundTime());
        Player.Pause(false);
        PlayToTheEnd(60);
        Assert.Equal((4, 0, 4), (Player.PerfectCount, Player.MissCount, Player.MaxComboCount));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_holds_a_long_note_when_he_pauses_holds_it_on_with_a_finger_that_is_back_by_the_end_of_the_countdown(bool isBack)
    {
        Files["Tivane/LiveData/Held/notes_1.csv"] = "3000,1,2000,0,\n";
        stage.Hand.HasFingers = true;
        stage.Hand.Touch(3000, 1, 2000);
        Begin("Held", DifficultyType.Easy, 7000);
        PlayUntil(static () => Player.GetSoundTime() > 4000, 60);
        var lane = ScreenFinder.PlaceOf("Field/Touch2");
        Loop.Input.Touch(5, TouchPhase.Down, ScreenFinder.PlaceOf("Fit/Pause"));
        Frames();
        Assert.True(Player.PauseFlag);
        Loop.Input.Touch(5, TouchPhase.Up, lane);
        Loop.Input.Touch(1, TouchPhase.Up, lane);
        Frames(30);
        ViewService.Instance.GetView<LivePausePopupView>()!.OnBackGame();
        Frames(60);
        if (isBack) Loop.Input.Touch(1, TouchPhase.Down, lane);
        while (Player.PauseFlag) Frames();
        PlayToTheEnd(60);
        Assert.Equal(isBack ? (2, 0) : (1, 1), (Player.PerfectCount, Player.MissCount));
    }

    [Fact]
    public void After_the_whole_machine_stood_still_the_notes_are_on_the_beat_again()
    {
        var times = Enumerable.Range(0, 10).Select(static i => 3000 + i * 400).ToList();
        Files["Tivane/LiveData/Still/notes_1.csv"] = string.Concat(times.Select(static time => $"{time},{time / 400 % 4},0,0,\n"));
        foreach (var time in times) stage.Hand.Touch(time, time / 400 % 4, 0);
        Begin("Still", DifficultyType.Easy, 8000);
        PlayUntil(static () => Player.GetSoundTime() > 2500, 60);
        var music = Player.Object.GetAllBelow<SoundUlvoLiveBgmPlayer>().Single();
        music.Pause();
        Frames(1, 1);
        music.UnPause();
        PlayToTheEnd(60);
        Assert.Equal((times.Count, 0), (Player.PerfectCount, Player.MissCount));
    }

    [Fact]
    public void The_music_can_jump_and_notes_and_dancers_go_on_from_there()
    {
        Files["Tivane/LiveData/Jump/notes_1.csv"] = "3000,0,0,0,\n10000,1,0,0,\n15000,2,0,0,\n";
        Files["Tivane/LiveData/Jump/dance.csv"] = "0,222010201,0,3,0.15,\n14000,222010301,0,3,0.15,\n22000,222010201,0,3,0.15,\n";
        stage.Hand.Touch(3000, 0, 0);
        stage.Hand.Touch(15000, 2, 0);
        Begin("Jump", DifficultyType.Easy, 17_000);
        PlayUntil(static () => Player.GetSoundTime() > 4000, 60);
        Player.SetBgmTime(13_000);
        PlayUntil(static () => Player.GetSoundTime() > 14_500, 60);
        Assert.All(Player.Get<DanceCharacterEventBundle>()!.MiniCharacterList, static dancer => Assert.InRange(dancer!.anime!.NormalizedTime(), 0.2, 0.3));
        PlayToTheEnd(60);
        Assert.Equal((2, 0), (Player.PerfectCount, Player.MissCount));
    }

    [Fact]
    public void A_touch_is_heard_in_the_frame_in_which_it_is_judged_and_two_at_once_are_not_louder()
    {
        Files["Tivane/LiveData/Heard/notes_1.csv"] = "3000,0,0,0,\n3500,0,0,0,\n3500,3,0,0,\n";
        foreach (var (time, lane) in new[] { (3000, 0), (3500, 0), (3500, 3) }) stage.Hand.Touch(time, lane, 0);
        Begin("Heard", DifficultyType.Easy, 6000);
        var recording = Loop.Sound.Record();
        foreach (var count in new[] { 1, 3 })
        {
            PlayUntil(() => Player.PerfectCount == count, 60);
            var judged = recording.Samples.Length;
            Assert.Equal(0, recording.Samples[judged - 1]);
            PlayUntil(() => recording.Samples.Length > judged + Sound.Rate / 5, 60);
            var heard = recording.Samples[judged..].IndexOfAnyExcept(0) / 2.0 / Sound.Rate;
            Assert.InRange(heard, 0, 1 / 60.0);
            Assert.InRange(recording.Samples[judged..].ToArray().Max(), 0.05f, 8000f / short.MaxValue);
        }
    }

    [Fact]
    public void The_unit_dances_and_one_who_shows_her_skill_comes_back()
    {
        Files["Tivane/LiveData/Dance/notes_1.csv"] = "3000,0,0,0,\n";
        Files["Tivane/LiveData/Dance/dance.csv"] = "0,222010201,0,3,0.15,\n6000,222010301,0,1,0.15,\n";
        Begin("Dance", DifficultyType.Easy, 9000);
        var dancers = Player.Object.Scene.Roots.SelectMany(root => root.GetAllBelow<DanceMiniCharacter>()).ToList();
        Assert.Equal(6, dancers.Count);
        // Four turns until the next motion, whatever their own length is, and also when frames are long.
        foreach (var (time, framesPerSecond) in new[] { (1000, 60), (2000, 10), (2100, 60) })
        {
            PlayUntil(() => Player.GetSoundTime() > time, framesPerSecond);
            Assert.All(dancers, dancer => Assert.InRange(dancer.anime!.NormalizedTime() * 1500 - Player.GetSoundTime(), -10, 10));
        }
        Player.Get<DanceCharacterManager>()!.PlaySkillDance(2);
        PlayUntil(() => Player.GetSoundTime() > 3500, 60);
        Assert.Equal([2], Enumerable.Range(0, 6).Where(slot => dancers[slot].PlaySkillFlag));
        // Again before she has ended: she knows the song's dance all the same.
        Player.Get<DanceCharacterManager>()!.PlaySkillDance(2);
        PlayUntil(() => Player.GetSoundTime() > 5800, 60);
        Assert.DoesNotContain(dancers, dancer => dancer.PlaySkillFlag);
        Assert.All(dancers, dancer => Assert.InRange(dancer.anime!.NormalizedTime() * 1500 - Player.GetSoundTime(), -10, 10));
    }

    [Fact]
    public void A_skill_that_changes_judgements_makes_none_worse()
    {
        Files["Tivane/LiveData/Eased/notes_1.csv"] = "3000,0,500,0,\n4000,1,500,0,\n5000,2,500,0,\n6000,3,0,0,\n";
        stage.Hand.Touch(3000, 0, 500);
        stage.Hand.Touch(4078, 1, 422);
        stage.Hand.Touch(4875, 2, 625);
        Begin("Eased", DifficultyType.Easy, 8000);
        var skills = Player.Get<LiveSkillManager>()!;
        var soften = new LiveSkillStruct { EffectList = new() { ListData = [new() { EffectType = SkillEffectType.ChangeGood }] } };
        skills.EnableSkill(new(skills, new(soften, LiveSkillManager.SkillType.LeaderSkill, []), 0, 0));
        PlayToTheEnd(60);
        // Who doesn't touch at all still gets a Good.
        Assert.Equal((4, 1, 2, 0), (Player.PerfectCount, Player.GreatCount, Player.GoodCount, Player.MissCount));
    }

    [Theory]
    [InlineData("cut short")]
    [InlineData("empty")]
    [InlineData("another file")]
    public void A_damaged_film_leaves_its_monitor_dark_and_the_others_are_shown(string damage)
    {
        var packs = BuiltContent.Packs;
        stage.BringSong(packs, "610000001", "100101", (path, film) => path.Contains("lively") ? film : damage switch
        {
            "cut short" => film[..(film.Length / 20)],
            "empty" => [],
            _ => File.ReadAllBytes(Path.Combine(packs, "Se/Se.acb"))[..5000],
        });
        Files["Tivane/LiveData/Damaged/notes_1.csv"] = "3000,0,0,0,\n";
        Files["Tivane/LiveData/Damaged/effect.csv"] = "0,,,0,100001,\n3000,,,0,100021,\n";
        Begin("Damaged", DifficultyType.Easy, 0);
        var monitors = Player.Get<LiveMonitorManager>()!;
        foreach (var (time, shown) in new[] { (1000, 0), (4000, 1) })
        {
            PlayUntil(() => Player.GetSoundTime() > time, 60);
            Assert.Equal(shown, Shown());
            monitors.OnSkillMonitor(0, 0);
            Frames(40);
            Assert.Equal(shown, Shown());
            Assert.False(Player.IsNowUseSkillMonitor());
        }

        int Shown() => monitors.MonitorDataList.Count(static monitor => monitor.Render!.Enabled);
    }

    private static (int Perfect, int Great, int Good, int Miss, int Combo) Counts() =>
        (Player.PerfectCount, Player.GreatCount, Player.GoodCount, Player.MissCount, Player.MaxComboCount);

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

    private void PlayUntil(Func<bool> isOver, int framesPerSecond)
    {
        var frame = 1000.0 / framesPerSecond;
        while (!isOver())
        {
            stage.Hand.Move(frame);
            Frames(1, frame / 1000);
        }
    }
}
