using System.Collections;

namespace Tivane.Engine;

/// <summary>
/// Shows whether a control is normal, highlighted, pressed or disabled: by an animator on its object, if that has a state "Normal"; else by the
/// control's sprite for the state; else by a tint.
/// </summary>
internal sealed class ControlLook(Selectable control)
{
    /// <summary>Duration of a change of tint: long enough not to flicker, short enough to feel immediate.</summary>
    private const float FadeSeconds = 0.08f;

    private ControlState current;
    private Step? fade;
    private Sprite? normalSprite;

    /// <summary>The sprite that shows the current state in place of the normal one; null if the normal one is shown.</summary>
    private Sprite? stateSprite;

    /// <summary>Shows a state without a transition, because the control's component has just become active or inactive.</summary>
    public void Begin(ControlState state) => Show(state, atOnce: true);

    public void Show(ControlState state)
    {
        if (state != current) Show(state, atOnce: false);
    }

    private void Show(ControlState state, bool atOnce)
    {
        current = state;
        if (TryAnimate(state)) return;
        if (control.Graphic is not { } graphic) return;
        var sprite = state switch
        {
            ControlState.Highlighted => control.HighlightedSprite,
            ControlState.Pressed => control.PressedSprite,
            ControlState.Disabled => control.DisabledSprite,
            _ => null,
        };
        if (graphic is Image image) Swap(image, sprite);
        Fade(graphic, sprite is null ? TintOf(state) : Color.White, atOnce);
    }

    /// <summary>Shows the state by an animation. Returns false if the control has no animator, or its animator has no state "Normal".</summary>
    private bool TryAnimate(ControlState state)
    {
        const string Normal = nameof(ControlState.Normal);
        if (control.Get<Animator>() is not { Enabled: true, Controller: { } controller } animator) return false;
        if (controller.Find(Normal) is null) return false;
        if (control.IsActive) animator.Play(controller.Find(state.ToString()) is null ? Normal : state.ToString());
        return true;
    }

    private Color TintOf(ControlState state) => state switch
    {
        ControlState.Highlighted => control.HighlightedColor,
        ControlState.Pressed => control.PressedColor,
        ControlState.Disabled => control.DisabledColor,
        _ => Color.White,
    };

    private void Swap(Image image, Sprite? wanted)
    {
        // If code has given the image another sprite meanwhile, that one is used for the normal state from now on.
        if (stateSprite is null || image.Sprite != stateSprite) normalSprite = image.Sprite;
        stateSprite = wanted;
        image.Sprite = wanted ?? normalSprite;
    }

    private void Fade(Graphic graphic, Color to, bool atOnce)
    {
        fade?.Stop();
        fade = null;
        if (atOnce) graphic.Tint = to;
        else if (graphic.Tint != to) fade = control.StartStep(Fade(graphic, to));
    }

    private static IEnumerator Fade(Graphic graphic, Color to)
    {
        var from = graphic.Tint;
        for (var share = Game.Time.RealDelta / FadeSeconds; share < 1; share += Game.Time.RealDelta / FadeSeconds)
        {
            graphic.Tint = Color.Lerp(from, to, share);
            yield return null;
        }
        graphic.Tint = to;
    }
}
