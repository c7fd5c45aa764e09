namespace Tivane.Tests.Views;

/// <summary>Tests the letters, the sample pop-up that developers copy, with the built content and the sample server.</summary>
public sealed class LetterTests : PlayedGame
{
    [Fact]
    public void An_answer_is_sent_once_and_still_known_when_the_letters_are_opened_again()
    {
        Driver.Open("LetterPopupView");
        TakeRequests();
        Driver.Tap("LetterRow/Answer");
        Driver.ExpectNone("\"From Mika\"");
        Assert.Equal(["letter/answer"], TakeRequests("/api/"));
        Driver.Tap("Close");
        Driver.ExpectNone("LetterPopupView");
        Driver.Open("LetterPopupView IsAnswered=true");
        Driver.Expect("\"From Mika\"");
        Driver.ExpectNone("Empty");
    }
}
