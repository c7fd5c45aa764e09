/*
 * Fills one row of the letter pop-up, which creates rows from a template and passes in the
 * callback that sends an answer.
 */
namespace Tivane;

public sealed class LetterRow : Component
{
    [FromScene] private Image face = null!;
    [FromScene] private StandardText sender = null!, words = null!;
    [FromScene] private StandardButton answer = null!;
    [FromScene] private SceneObject heart = null!;

    public void Show(LetterStruct letter, Action<LetterStruct> onAnswer)
    {
        face.Load($"Tivane/Common/Image/Face/{letter.CharacterId}.png");
        sender.SetTextParams(letter.Sender);
        words.Text = letter.Words;
        heart.Active = letter.IsAnswered;
        answer.Object.Active = !letter.IsAnswered;
        // Each call adds a handler, so a row is filled once; the pop-up replaces its rows instead
        // of refilling them.
        answer.OnClick.Add(() => onAnswer(letter));
    }
}
