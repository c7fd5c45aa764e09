/*
 * Feeds single notes to the counting, scoring and skill classes of a live, in a bare scene and
 * without music. Team builds the smallest possible start data, which a test extends with
 * attributes, skills or items before handing it on. Begin connects a skill manager to the shared
 * parameter object; from then on OnPress counts a note, PostPress moves the shown combo on, and
 * UpdateCommand lets the skills react to the counts. The expected numbers mostly build on 1200,
 * the points of a perfect note for a team of 10,000.
 */
namespace Tivane.Tests.Live;

/// <summary>Tests the counts, the score and the skills of a live without playing a song.</summary>
public sealed class ScoreTests : GameTest
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no counts are carried over
    /// from one to the next.
    /// </summary>
    private readonly LivePlayerParameter parameter = new();

    public ScoreTests() => new SceneObject("Player", Scene).Add<SoundGamePlayer>();

    /// <summary>
    /// The rows sit at limits: a combo of 50 still gives the plain 1200 points. The good note at a
    /// combo of 1001 gives 520, which is 1.3 times the 400 of a good at a combo of 1 in a later
    /// test.
    /// </summary>
    [Theory]
    [InlineData(LivePlayerParameter.InsideResultType.Perfect, 1, 1, 1200)]
    [InlineData(LivePlayerParameter.InsideResultType.Perfect, 50, 1, 1200)]
    [InlineData(LivePlayerParameter.InsideResultType.Great, 51, 1.05f, 923)]
    [InlineData(LivePlayerParameter.InsideResultType.Good, 1001, 1, 520)]
    [InlineData(LivePlayerParameter.InsideResultType.Miss, 0, 1, 0)]
    public void The_points_of_a_note_are_rounded_down_at_each_step(LivePlayerParameter.InsideResultType grade, int combo, float item, int points)
    {
        var score = new LiveGameScore { ItemBonus = item };
        score.Initialize(Team(rock: 10_000), editMode: false);
        Assert.Equal(points, score.AddScore(grade, combo));
    }

    /// <summary>
    /// The matching attribute adds a fifth, 1000 to 1200. The supporter's 100, 10 and 1 differ in
    /// their digits, so the sum 111 shows that each attribute is added once and without the bonus.
    /// </summary>
    [Fact]
    public void Cards_with_the_songs_attribute_are_stronger_and_the_supporter_adds_to_the_unit()
    {
        var start = Team(rock: 1000);
        start.LiveUserDeck!.LiveUserDeckSlotList!.ListData[0].Attribute = AttributeType.Rock;
        start.LiveSupporter = new() { Rock = 100, Pops = 10, Ballade = 1 };
        var score = new LiveGameScore();
        score.Initialize(start, editMode: false);
        Assert.Equal(1200 + 111, score.GetTeamPower());
    }

    [Fact]
    public void A_miss_ends_the_combo_and_the_counter_goes_on_counting_up_before_the_reset()
    {
        parameter.Initialize(Team(rock: 10_000), editMode: false);
        for (var i = 0; i < 3; i++) parameter.OnPress(SoundGameSystem.Result.Perfect, LivePlayerParameter.InsideResultType.Perfect);
        parameter.OnPress(SoundGameSystem.Result.Miss, LivePlayerParameter.InsideResultType.Miss);
        // Three hits and a miss were counted before the first PostPress, so the counter has to
        // catch up. It shows one step per call, 1 and 2, and then the reset takes the place of the
        // 3.
        var shown = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            parameter.PostPress();
            shown.Add(parameter.AddedComboCount);
        }
        Assert.Equal([1, 2, 0, 0, 0], shown);
        // The two arguments disagree on purpose. The result raises GoodCount, the combo and the
        // score by 400, while the grade raises only RealMissCount, which therefore is 2 beside a
        // MissCount of 1.
        parameter.OnPress(SoundGameSystem.Result.LongNotesGood, LivePlayerParameter.InsideResultType.Miss);
        Assert.Equal(new { PerfectCount = 3, GoodCount = 1, MissCount = 1, RealMissCount = 2, ComboCount = 1, MaxComboCount = 3, NortsCount = 5 },
            new { parameter.PerfectCount, parameter.GoodCount, parameter.MissCount, parameter.RealMissCount, parameter.ComboCount,
                parameter.MaxComboCount, parameter.NortsCount });
        Assert.Equal(3 * 1200 + 400, parameter.ScoreCount);
        Assert.False(parameter.IsFullCombo());
    }

    /// <summary>
    /// Gives the card a skill for the score and the leader a skill for judgements, both at a rate
    /// of 10,000, at which they start without fail. Effect values count in ten-thousandths: 3000
    /// widens the judgement to 1.3.
    /// </summary>
    [Fact]
    public void Skills_raise_the_score_of_their_targets_and_ease_judgements_until_they_end()
    {
        var start = Team(rock: 10_000);
        start.LiveUserDeck!.LiveUserDeckSlotList!.ListData[0].LiveCardSkill = new()
        {
            Rate = 10_000, TargetSlotIds = [1, 5],
            EffectList = new() { ListData = [new() { EffectType = SkillEffectType.RockScoreUp, EffectValue = 2000 },
                new() { EffectType = SkillEffectType.AllScoreUp, EffectValue = 3000 }] },
            Invocation = new() { Timing = SkillInvocationType.Perfect, TimingValue = 2 },
            Termination = new() { Timing = SkillTerminationType.Norts, TimingValue = 2 },
        };
        start.LiveUserDeck.LiveLeaderSkill = new()
        {
            Rate = 10_000,
            EffectList = new() { ListData = [new() { EffectType = SkillEffectType.ChangeGreat },
                new() { EffectType = SkillEffectType.EnhanceDecision, EffectValue = 3000 }] },
            Invocation = new() { Timing = SkillInvocationType.Music },
        };
        var skills = Begin(start);
        // The same miss is judged before and after the leader's skill begins, to show that the
        // skill makes the difference.
        Assert.Equal(LivePlayerParameter.InsideResultType.Miss, Swap(LivePlayerParameter.InsideResultType.Miss));
        Assert.True(skills.BeginLeaderSkill());
        Assert.Equal(1.3f, skills.GetSkillAdjust());
        Assert.Equal(LivePlayerParameter.InsideResultType.Great, Swap(LivePlayerParameter.InsideResultType.Miss));
        Assert.Equal(LivePlayerParameter.InsideResultType.Perfect, Swap(LivePlayerParameter.InsideResultType.Perfect));

        var points = new List<int>();
        // The note is scored before UpdateCommand sees the new count, so the second perfect starts
        // the skill but still earns 1200. The two score effects are added, not multiplied: 1200 ×
        // (1 + 0.2 + 0.3) = 1800.
        for (var i = 0; i < 5; i++)
        {
            var before = parameter.ScoreCount;
            parameter.OnPress(SoundGameSystem.Result.Perfect, LivePlayerParameter.InsideResultType.Perfect);
            parameter.PostPress();
            skills.UpdateCommand(parameter);
            points.Add(parameter.ScoreCount - before);
        }
        // The card's skill starts at the second perfect note, and acts on the two notes after it.
        Assert.Equal([1200, 1200, 1800, 1800, 1200], points);

        // Varies only the grade, to show that the skill lifts a miss to a great but does not lower
        // a perfect.
        LivePlayerParameter.InsideResultType Swap(LivePlayerParameter.InsideResultType grade) =>
            skills.ResultSwapSkill(0, SoundGameSystem.NotesType.Normal, SoundGameSystem.Result.Miss, grade);
    }

    [Fact]
    public void A_skill_that_begins_at_a_count_is_tried_in_each_frame_while_the_count_stays()
    {
        var start = Team(rock: 10_000);
        start.LiveUserDeck!.LiveUserDeckSlotList!.ListData[0].LiveCardSkill = new()
        {
            Rate = 1000,
            EffectList = new() { ListData = [new() { EffectType = SkillEffectType.EnhanceDecision, EffectValue = 3000 }] },
            Invocation = new() { Timing = SkillInvocationType.Perfect, TimingValue = 2 },
        };
        var skills = Begin(start);
        // The first perfect leaves the count at 1, and 500 frames must not start the skill. At a
        // count of 2, each frame is another try with a chance of a tenth; that all 500 fail has a
        // probability of about 10 to the power of -23.
        foreach (var widening in (float[])[1, 1.3f])
        {
            parameter.OnPress(SoundGameSystem.Result.Perfect, LivePlayerParameter.InsideResultType.Perfect);
            parameter.PostPress();
            for (var frame = 0; frame < 500; frame++) skills.UpdateCommand(parameter);
            Assert.Equal(widening, skills.GetSkillAdjust());
        }
    }

    /// <summary>
    /// The score item adds a tenth, 1200 to 1320. The other item's value is handed on unchanged as
    /// the manager's PerfectTime.
    /// </summary>
    [Fact]
    public void Items_raise_the_score_and_make_every_judgement_perfect_for_a_while()
    {
        var start = Team(rock: 10_000);
        start.UseLiveItemList = new() { ListData = [new() { EffectType = ItemEffectType.ScoreUp, EffectValue = 1000 },
            new() { EffectType = ItemEffectType.DecisionConfirm, EffectValue = 20_000 }] };
        var skills = Begin(start);
        parameter.OnPress(SoundGameSystem.Result.Perfect, LivePlayerParameter.InsideResultType.Perfect);
        Assert.Equal(1320, parameter.ScoreCount);
        Assert.Equal(20_000, skills.PerfectTime);
    }

    /// <summary>
    /// The order counts: the parameter gets its start data first, then the manager gets the
    /// parameter, and the skills are set up last. The start data must be complete before this call.
    /// Notes that a test then adds to the parameter reach the manager through the shared object.
    /// </summary>
    private LiveSkillManager Begin(LiveStartStruct start)
    {
        parameter.Initialize(start, editMode: false);
        var skills = new SceneObject("Skills", Scene).Add<LiveSkillManager>();
        skills.Initialize(parameter);
        skills.SetupSkill(start);
        return skills;
    }

    /// <summary>
    /// One card, which is also the leader, and a rock song. The card's own attribute is left unset,
    /// so a test that wants the bonus for a matching attribute has to set it.
    /// </summary>
    private static LiveStartStruct Team(int rock) => new()
    {
        LiveMusic = new() { Attribute = AttributeType.Rock },
        LiveUserDeck = new(1) { LearderSlotIndex = 1, LiveUserDeckSlotList = new() { ListData = [new() { SlotIndex = 1, Rock = rock }] } },
    };
}
