/*
 * Tests the text component: its font size, outline, words looked up by id, and memory use. The
 * constructor stores a file of texts and opens a scene with the language service that reads it,
 * before it creates the text that most tests share. In that file the greeting holds a backslash
 * and an n as two characters, while the plain text holds a real line break; both forms have to be
 * handled.
 */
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
    public void The_font_size_of_a_text_is_rounded_to_an_even_number(float size, float shown)
    {
        text.FontSize = size;
        text.ApplyProperties();
        Assert.Equal(shown, text.FontSize);
    }

    [Fact]
    public void The_outline_of_a_text_can_be_thin_or_thick()
    {
        text.OutlineColor = OutlineColor.Blue;
        Assert.Equal(new { LetterSpacing = 1.5f, OutlineWidth = 0.2f, Dilation = 0.2f, UnderlayY = 0f, UnderlayDilation = 0f },
            new { text.LetterSpacing, text.OutlineWidth, text.Dilation, UnderlayY = text.UnderlayOffset.Y, text.UnderlayDilation });
        text.IsOutLineThick = true;
        text.FadeColor = new(0.5f, 1, 1, 0.5f);
        Assert.Equal(new { LetterSpacing = 3f, OutlineWidth = 0.25f, Dilation = 0.25f, UnderlayY = -0.5f, UnderlayDilation = 0.5f },
            new { text.LetterSpacing, text.OutlineWidth, text.Dilation, UnderlayY = text.UnderlayOffset.Y, text.UnderlayDilation });
        // The cast reaches the colour that the label draws with, since the property of the same
        // name on the text only takes a named choice. The fade colour is multiplied into it.
        Assert.Equal(ColorHelper.GetColor(0x1E73BE, 255) * text.FadeColor, ((Label)text).OutlineColor);
        Assert.Equal(0.3f, text.UnderlayColor.A);
    }

    [Fact]
    public void A_text_shows_the_words_of_its_id_only_while_the_id_is_valid()
    {
        text.Text = "Aki";
        text.UpdateText();
        text.TextIdValid = false;
        // The id is stored although it is not valid, and the words stay. Making it valid changes
        // nothing by itself either; UpdateText fetches the words, with the parameter given here.
        text.SetTextId("Greeting", "Rui");
        Assert.Equal(new { Text = "Aki", TextId = "Greeting", TextIdValid = false }, new { text.Text, text.TextId, text.TextIdValid });
        text.TextIdValid = true;
        Assert.Equal("Aki", text.Text);
        text.UpdateText();
        Assert.Equal("Hello,\nRui!", text.Text);
        // New parameters show at once, without a call to UpdateText.
        text.SetTextParams("Orika");
        Assert.Equal("Hello,\nOrika!", text.Text);
        text.TextId = "";
        Assert.Equal(("[] is not exist", false), (text.Text, text.TextIdValid));
    }

    [Fact]
    public void Texts_in_a_scene_file_show_their_words_and_copies_keep_whether_their_id_is_valid()
    {
        var scene = Open("""
            <Object name="Named"><StandardText textId="Plain" enableLinefeed="false" /></Object>
            <Object name="Written"><StandardText text="Aki" /></Object>
            <Object name="Held"><StandardText text="Kuko" textIdValid="false" /></Object>
            """);
        Assert.Equal("Twolines", scene.Find("Named")!.Get<StandardText>()!.Text);
        // The list fixes the originals before any copy is made, so the loop does not depend on
        // what Clone does to the scene.
        var copies = scene.Roots.ToList().ConvertAll(original => original.Clone().Get<StandardText>()!);
        copies.ForEach(copy => copy.SetTextId("Greeting", "Rui"));
        // The first copy still drops line breaks, the second takes an id although it began with
        // plain text, and the third keeps its words because its id is not valid.
        Assert.Equal(["Hello,Rui!", "Hello,\nRui!", "Kuko"], copies.Select(copy => copy.Text));
    }

    [Fact]
    public void Changing_the_colour_or_the_visible_letters_of_a_text_allocates_no_memory()
    {
        text.Text = "Hello";
        Assert.Equal(5, text.TextLength);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() =>
        {
            text.VisibleCount = 2;
            text.FadeColor = Color.Lerp(text.FadeColor, Color.Black, 0.1f);
            text.FontColor = FontColor.Red;
        }));
        // The length counts all letters, not just the 2 visible ones.
        Assert.Equal(5, text.TextLength);
    }
}
