namespace Tivane.SampleServer;

/// <summary>Generates the descriptions of skills from their rows, with a text for each skill level.</summary>
internal static class SkillTexts
{
    /// <summary>The highest skill level that any card can reach.</summary>
    private const int Levels = 5;

    /// <param name="words">Returns a text by its id. There is a text for each way to trigger a skill, and one for each effect.</param>
    public static IEnumerable<(string Id, string Text)> Of(Master master, Func<string, string> words) =>
        from skill in master.Of<Skill>()
        from level in Enumerable.Range(1, Levels)
        select (skill.DescriptionAt(level), Describe(skill, level, words));

    private static string Describe(Skill skill, int level, Func<string, string> words)
    {
        // The table's milliseconds and ten-thousandths are shown to players as seconds and percent.
        var every = skill.Begin == SkillInvocationType.Music ? skill.BeginValue / 1000 : skill.BeginValue;
        return TextFormat.Fill(words($"SkillBegin{skill.Begin}"), [every, skill.RateAt(level) / 100]) + "\n"
            + TextFormat.Fill(words($"SkillEffect{skill.Effect}"), [skill.Value / 100, skill.EndValue / 1000]);
    }
}
