using Tivane.Tests.Scenes;
using Tivane.Tests.Text;

namespace Tivane.Tests.Ui;

public sealed class StandardTextTests : SceneTest
{
    private readonly StandardText text;

    public StandardTextTests()
    {
        SceneTypes.Register(typeof(StandardText).Assembly);
        Files["Texts.json"] = """{"Texts":[{"Key":"Greeting","Value":"Hello,\\n{0}!"},{"Key":"Plain","Value":"Two\r\nlines"}]}""";
        Open("""<Object><LanguageService embedTextFile="Texts.json" /></Object>""", "Services.scene");
        text = new SceneObject("Text", Scene).Add<StandardText>(text => text.Font = PlainFont.Make());
    }

    [Theory]
    [InlineData(25.4f, 26)]
    [InlineData(24.5f, 24)]
    [InlineData(23.5f, 24)]
    public void Its_size_is_even(float size, float shown)
    {
        text.FontSize = size;
        text.ApplyProperties();
        Assert.Equal(shown, text.FontSize);
    }

    [Fact]
    public void Its_outline_is_thin_or_thick()
    {
        text.OutlineColor = OutlineColor.Blue;
        Assert.Equal((1.5f, 0.2f, 0.2f, 0f, 0f), (text.LetterSpacing, text.OutlineWidth, text.Dilation, text.UnderlayOffset.Y, text.UnderlayDilation));
        text.IsOutLineThick = true;
        text.FadeColor = new(0.5f, 1, 1, 0.5f);
        Assert.Equal((3f, 0.25f, 0.25f, -0.5f, 0.5f), (text.LetterSpacing, text.OutlineWidth, text.Dilation, text.UnderlayOffset.Y, text.UnderlayDilation));
        Assert.Equal(ColorHelper.GetColor(0x1E73BE, 255) * text.FadeColor, ((Label)text).OutlineColor);
        Assert.Equal(0.3f, text.UnderlayColor.A);
    }

    [Fact]
    public void It_shows_the_text_of_its_id_only_when_that_counts()
    {
        text.Text = "Aki";
        text.UpdateText();
        text.TextIdValid = false;
        text.SetTextId("Greeting", "Rui");
        Assert.Equal(("Aki", "Greeting", false), (text.Text, text.TextId, text.TextIdValid));
        text.TextIdValid = true;
        Assert.Equal("Aki", text.Text);
        text.UpdateText();
        Assert.Equal("Hello,\nRui!", text.Text);
        text.SetTextParams("Orine");
        Assert.Equal("Hello,\nOrine!", text.Text);
        text.TextId = "";
        Assert.Equal(("[] is not exist", false), (text.Text, text.TextIdValid));
    }

    [Fact]
    public void A_text_that_a_file_names_is_shown_and_copies_keep_whether_the_id_counts()
    {
        var scene = Open("""
            <Object name="Named"><StandardText textId="Plain" enableLinefeed="false" /></Object>
            <Object name="Written"><StandardText text="Aki" /></Object>
            <Object name="Held"><StandardText text="Kuko" textIdValid="false" /></Object>
            """);
        Assert.Equal("Twolines", scene.Find("Named")!.Get<StandardText>()!.Text);
        var copies = scene.Roots.ToList().ConvertAll(original => original.Clone().Get<StandardText>()!);
        copies.ForEach(copy => copy.SetTextId("Greeting", "Rui"));
        Assert.Equal(["Hello,Rui!", "Hello,\nRui!", "Kuko"], copies.Select(copy => copy.Text));
    }

    [Fact]
    public void Colours_and_revealed_letters_ask_for_no_new_layout()
    {
        text.Text = "Hello";
        Assert.Equal(5, text.TextLength);
        Assert.Equal(0, Garbage.Of(() =>
        {
            text.VisibleCount = 2;
            text.FadeColor = Color.Lerp(text.FadeColor, Color.Black, 0.1f);
            text.FontColor = FontColor.Red;
        }));
        Assert.Equal(5, text.TextLength);
    }
}
