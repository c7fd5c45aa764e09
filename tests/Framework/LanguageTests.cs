/*
 * Checks how LanguageService finds and fills texts and how TimeHelper and LanguageHelper build on
 * them. Each test passes its texts as JSON entries to the private Open, which writes them to a
 * file and opens a scene with a LanguageService that names this file. Tests that need a player or
 * the time then add a UserService or a TimeService to the same scene. The services are reached
 * through their static Instance, so Open has to come first.
 */
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Framework;

public sealed class LanguageTests : SceneTest
{
    [Fact]
    public void A_text_is_found_by_its_id_and_its_placeholders_are_filled_only_with_given_values()
    {
        // The first entry of a repeated id wins and a warning is logged. The JSON value holds a
        // backslash and an n as two characters, which the service turns into a line break. An
        // entry without a value gives an empty text.
        Open("""{"Key":"A","Value":"one\\n{0}"},{"Key":"B"},{"Key":"A","Value":"two"},{"Key":"D","Value":"{0} of {1}"}""");
        var language = LanguageService.Instance;
        Assert.Equal(["one\n{0}", "one\n{0}", "one\n7", "", "[C] is not exist"],
            [language.Text("A"), language.Text("A", null), language.Text("A", 7), language.Text("B"), language.Text("C", 7)]);
        // With fewer values than placeholders the text stays wholly unfilled instead of causing an
        // error.
        Assert.Equal("{0} of {1}", language.Text("D", 7));
        Assert.True(language.IsLoadedTexts);
        Assert.Contains(Entries, entry => entry.Kind == LogKind.Warning && entry.Text.Contains("two texts 'A'"));
    }

    [Fact]
    public void A_text_uses_singular_or_plural_by_its_numbers()
    {
        // The part before the bar is used for 1, even when it is given as a string, and the other
        // for 0, 1000 or a missing value. Plain placeholders group thousands, as in 1,000; the
        // format 0 keeps a year as 2026.
        Open("""{"Key":"A","Value":"Clear {0} {0:song|songs} on {1} {1:day|days}"},{"Key":"Year","Value":"since {0:0}"}""");
        Assert.Equal(["Clear 1 song on 2 days", "Clear 1,000 songs on 1 day", "Clear 0 songs on  days"],
            new object?[][] { [1, 2], [1000, "1"], [0L, null] }.Select(static values => LanguageService.Instance.Text("A", values)));
        Assert.Equal("since 2026", LanguageService.Instance.Text("Year", 2026));
    }

    [Fact]
    public void Texts_of_the_server_are_added_after_the_login_without_replacing_built_in_ones()
    {
        Open("""{"Key":"Embed.A","Value":"built in"}""");
        // There are three ids but two values, so C stays unknown. Embed.A already exists in the
        // file and must keep its built-in text.
        new SceneObject("User", Scene).Add<UserService>(
            user => user.StructCache.Set(new TextMstStruct { Ids = ["B", "Embed.A", "C"], Values = ["server", "again"] }));
        Assert.Equal("[B] is not exist", LanguageService.Instance.Text("B"));
        LanguageService.Instance.StartStep(LanguageService.Instance.LoadTexts());
        Assert.Equal(["server", "built in", "[C] is not exist"], new[] { "B", "Embed.A", "C" }.Select(id => LanguageService.Instance.Text(id)));
    }

    /// <summary>
    /// The time is rounded up past each full unit: 82,799 seconds, one less than 23 hours, give 23,
    /// while 82,800 would give 24 and so become 1 day. In the same way 29 full days are already
    /// long ago. Zero and a login in the future count as 1 hour.
    /// </summary>
    [Theory]
    [InlineData(0, "hours 1")]
    [InlineData(-1800, "hours 1")]
    [InlineData(82_799, "hours 23")]
    [InlineData(82_800, "days 1")]
    [InlineData(2_505_599, "days 29")]
    [InlineData(2_505_600, "long ago")]
    public void The_time_since_the_last_login_is_rounded_up_to_hours_or_days(long secondsAgo, string expected)
    {
        Open("""{"Key":"Friend059","Value":"hours {0}"},{"Key":"Friend060","Value":"days {0}"},{"Key":"Friend061","Value":"long ago"}""");
        new SceneObject("Time", Scene).Add<QIR.CORVANTE.TimeService>();
        Frames();
        var login = QIR.CORVANTE.TimeService.Instance.BaseUnixTime - secondsAgo;
        Assert.Equal(expected, TimeHelper.GetLastLoginDate($"{login}"));
        // The same moment is accepted both as Unix seconds and as an ISO date in UTC; other text
        // gives an empty result.
        Assert.Equal(expected, TimeHelper.GetLastLoginDate($"{DateTime.UnixEpoch.AddSeconds(login):yyyy-MM-ddTHH:mm:ssZ}"));
        Assert.Equal("", TimeHelper.GetLastLoginDate("yesterday, or so"));
    }

    [Fact]
    public void Tags_in_stories_are_replaced_by_the_name_of_the_player()
    {
        Open("""{"Key":"UserDefaultFirstName","Value":"Sora"},{"Key":"UserDefaultFamilyName","Value":"Hoshi"},{"Key":"Math001","Value":"{0}+"},{"Key":"Math002","Value":"{0}"}""");
        var user = new SceneObject("User", Scene).Add<UserService>();
        // No player data is set yet, so the default names are used. The full name puts the family
        // name first, without a space.
        Assert.Equal("HoshiSora!", LanguageHelper.GetConvertTagText("<fullname>!"));
        user.StructCache.Set(new UserStruct { FirstName = "Aki", FamilyName = "Mori" });
        Assert.Equal("Aki Mori, MoriAki", LanguageHelper.GetConvertTagText("<firstname> <familyname>, <fullname>"));
        // Tags that the player has typed into a name are shown as plain text.
        user.StructCache.Set(new UserStruct { FirstName = "<familyname><b>", FamilyName = "Mori" });
        Assert.Equal("<lt>familyname><lt>b>!", LanguageHelper.GetConvertTagText("<firstname>!"));
        // An amount above the maximum of 10 is shown as the maximum with a plus; exactly 10 has
        // none.
        Assert.Equal(["10+", "10", "3"], new[] { 12, 10, 3 }.Select(owned => LanguageHelper.GetMaxQuantityString(owned, 10)));
    }

    /// <summary>
    /// Wraps the entries into a text file and opens a scene whose LanguageService reads it. The
    /// file has to be in place before the scene opens.
    /// </summary>
    private void Open(string texts)
    {
        SceneTypes.Register(typeof(LanguageService).Assembly);
        Files["Texts.json"] = $$"""{"Texts":[{{texts}}]}""";
        base.Open("""<Object><LanguageService embedTextFile="Texts.json" /></Object>""");
    }
}
