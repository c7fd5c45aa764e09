using System.Collections;

namespace Tivane;

/// <summary>
/// A conversation of idols, which starts again after its last line. A tap completes the text of a line, the next tap continues with the next line.
/// </summary>
public sealed class Talk : Component, IPointerClick
{
    private const float LettersPerSecond = 34, ReadingSeconds = 1.8f;

    [FromScene] private List<TalkLine> lines = [];
    [FromScene] private Label? text;
    [FromScene] private Label? speaker;
    [FromScene] private Image? plate;
    [FromScene] private Image? seam;

    /// <summary>Shown when the text of a line is complete.</summary>
    [FromScene] private Image? next;

    /// <summary>While this toggle is on, the next line follows automatically.</summary>
    [FromScene] private Toggle? auto;

    private bool isTapped;

    public void OnPointerClick(PointerEvent pointer) => isTapped = true;

    protected override void OnStart() => StartStep(TalkOn());

    private IEnumerator TalkOn()
    {
        for (var i = 0; ; i = (i + 1) % lines.Count)
        {
            Show(lines[i]);
            for (var shown = 0f; shown < text!.Layout.CharacterCount && !TakeTap(); shown += Game.Time.Delta * LettersPerSecond)
            {
                text.VisibleCount = (int)shown;
                yield return null;
            }
            text.VisibleCount = int.MaxValue;
            lines[i].Speaker.IsSpeaking = false;
            next!.Object.Active = true;
            for (var waited = 0f; !TakeTap() && !(auto!.IsOn && waited > ReadingSeconds); waited += Game.Time.Delta) yield return null;
        }
    }

    private void Show(TalkLine line)
    {
        text!.Text = line.Text;
        (speaker!.Text, speaker.OutlineColor) = (line.Speaker.Name, line.Speaker.Rim);
        plate!.Sprite = line.Speaker.Plate;
        seam!.Color = next!.Color = line.Speaker.Color;
        next.Object.Active = false;
        line.Speaker.IsSpeaking = true;
        if (line.Eyes is { } eyes) line.Speaker.Object.GetBelow<Blinking>()!.Opened = eyes;
    }

    private bool TakeTap()
    {
        var wasTapped = isTapped;
        isTapped = false;
        return wasTapped;
    }
}
