using System.Collections;

namespace Tivane;

/// <summary>Idols talk, and begin anew after their last line. A tap shows all of a line, the next one goes on.</summary>
public sealed class Talk : Component, IPointerClick
{
    private const float LettersPerSecond = 34, ReadingSeconds = 1.8f;

    [FromScene] private List<TalkLine> lines = [];
    [FromScene] private Label? text;
    [FromScene] private Label? speaker;
    [FromScene] private Image? plate;
    [FromScene] private Image? seam;

    /// <summary>Shown while a line waits for a tap.</summary>
    [FromScene] private Image? next;

    /// <summary>While it is on, nobody has to tap.</summary>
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
