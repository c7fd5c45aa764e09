using Tivane.Tests.Scenes;

namespace Tivane.Tests.Framework;

public sealed class LanguageTests : SceneTest
{
    [Fact]
    public void A_text_is_found_by_its_id_and_filled_only_when_there_is_something_to_fill_it_with()
    {
        Open("""{"Key":"A","Value":"one\\n{0}"},{"Key":"B"},{"Key":"A","Value":"two"}""");
        var language = LanguageService.Instance;
        Assert.Equal(["one\n{0}", "one\n{0}", "one\n7", "", "[C] is not exist"],
            [language.Text("A"), language.Text("A", null), language.Text("A", 7), language.Text("B"), language.Text("C", 7)]);
        Assert.True(language.IsLoadedTexts);
        Assert.Contains(Entries, entry => entry.Kind == LogKind.Warning && entry.Text.Contains("two texts 'A'"));
    }

    private void Open(string texts)
    {
        SceneTypes.Register(typeof(LanguageService).Assembly);
        Files["Texts.json"] = $$"""{"Texts":[{{texts}}]}""";
        base.Open("""<Object><LanguageService embedTextFile="Texts.json" /></Object>""");
    }
}
