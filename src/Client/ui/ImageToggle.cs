/*
 * Maps a boolean to the keys "On" and "Off" of the inherited selector; replacing either sprite
 * rebuilds both entries and then selects again by the current state.
 */
namespace Tivane;

/// <summary>An image with two sprites, one for the state "on" and one for "off".</summary>
public class ImageToggle : ImageSelector
{
    [FromScene] private Sprite? onSprite;
    [FromScene] private Sprite? offSprite;
    [FromScene] private bool isOn;

    public Sprite? OnSprite
    {
        get => onSprite;
        set
        {
            onSprite = value;
            SetupSprites();
        }
    }

    public Sprite? OffSprite
    {
        get => offSprite;
        set
        {
            offSprite = value;
            SetupSprites();
        }
    }

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            // These keys must match the ones that SetupSprites puts into Sprites.
            SelectedKey = value ? "On" : "Off";
        }
    }

    protected override void SetupSprites()
    {
        Sprites = [new("On", onSprite), new("Off", offSprite)];
        // Runs the setter with the unchanged state, so that SelectedKey is assigned again after
        // Sprites has been replaced.
        IsOn = isOn;
    }
}
