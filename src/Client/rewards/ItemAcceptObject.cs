using System.Collections;

namespace Tivane;

/// <summary>Cell for one received item. It is invisible until its "Land" animation plays.</summary>
public sealed class ItemAcceptObject : Component
{
    private const string LandStateName = "Land";

    /// <summary>
    /// Number of cells that fit on the screen without scrolling. Only these land one by one; all further cells appear at once, so that nobody has to
    /// wait for them.
    /// </summary>
    private const int SeenAtOnce = 10;

    private const float SecondsBetween = 0.13f;

    /// <summary>
    /// Pitch of each cell's landing sound, in semitones above the first one: the steps of a pentatonic scale. Sound players take hundredths of that.
    /// </summary>
    private static readonly int[] steps = [0, 2, 4, 7, 9, 12, 14, 16, 19, 21];

    [FromScene] private Image image = null!;
    [FromScene] private StandardText quantityText = null!, nameText = null!;

    /// <summary>Frame around the cell whose description is shown below the list.</summary>
    [FromScene] private SceneObject chosen = null!;
    [FromScene] private Animator animator = null!;

    public event Action? OnChoose;

    public bool IsChosen { set => chosen.Active = value; }

    public void SetItem(AcceptItem item)
    {
        nameText.Object.Active = item.Name.Length > 0;
        nameText.SetTextId(item.Name);
        image.Sprite = item.sprite;
        if (item.sprite is null) image.Load(item.Picture);
        quantityText.SetTextParams(item.quantity);
    }

    /// <summary>Plays the landing animations of the cells one after another, each with its sound.</summary>
    public static IEnumerator Land(IReadOnlyList<ItemAcceptObject> things)
    {
        for (var i = 0; i < things.Count; i++)
        {
            if (i >= SeenAtOnce)
            {
                things[i].ShowLanded();
                continue;
            }
            things[i].animator.Play(LandStateName, 0, 0);
            SoundHelper.PlaySeOneShot(things[i], (int)SeId.SeReceive).Pitch = steps[i] * 100;
            yield return Wait.Seconds(SecondsBetween);
        }
    }

    /// <summary>Shows the cell at once in its landed state, without animation.</summary>
    public void ShowLanded() => AnimationHelper.SkipAnimation(animator, LandStateName);

    private void OnClick() => OnChoose?.Invoke();
}
