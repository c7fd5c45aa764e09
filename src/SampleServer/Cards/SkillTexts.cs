namespace Tivane.SampleServer;

/// <summary>What skills do, in words: each of their levels has its own description, made of the skill's row.</summary>
internal static class SkillTexts
{
    /// <summary>The highest level of any card.</summary>
    private const int Levels = 5;

    /// <param name="words">A text by its id: one for each occasion, and one for each effect.</param>
    public static IEnumerable<(string Id, string Text)> Of(Master master, Func<string, string> words) =>
        from skill in master.Of<Skill>()
        from level in Enumerable.Range(1, Levels)
        select (skill.DescriptionAt(level), Describe(skill, level, words));

    private static string Describe(Skill skill, int level, Func<string, string> words)
    {
        var every = skill.Begin == SkillInvocationType.Music ? skill.BeginValue / 1000 : skill.BeginValue;
        return TextFormat.Fill(words($"SkillBegin{skill.Begin}"), [every, skill.RateAt(level) / 100]) + "\n"
            + TextFormat.Fill(words($"SkillEffect{skill.Effect}"), [skill.Value / 100, skill.EndValue / 1000]);
    }
}
