using System.Collections;

namespace Tivane;

/// <summary>One of the things received. It is not seen until it lands.</summary>
public sealed class ItemAcceptObject : Component
{
    private const string LandStateName = "Land";

    /// <summary>As many as are seen before anybody scrolls; who gets more need not wait for them.</summary>
    private const int SeenAtOnce = 10;

    private const float SecondsBetween = 0.13f;

    /// <summary>Semitones over the first sound; the scale is that of all buttons and rewards.</summary>
    private static readonly int[] steps = [0, 2, 4, 7, 9, 12, 14, 16, 19, 21];

    [FromScene] private Image image = null!;
    [FromScene] private StandardText quantityText = null!, nameText = null!;

    /// <summary>Around the one whose use is told.</summary>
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

    /// <summary>One after the other, each with its sound.</summary>
    public static IEnumerator Land(IReadOnlyList<ItemAcceptObject> things)
    {
        for (var i = 0; i < things.Count; i++)
        {
            if (i >= SeenAtOnce)
            {
                things[i].Lie();
                continue;
            }
            things[i].animator.Play(LandStateName, 0, 0);
            SoundHelper.PlaySeOneShot(things[i], (int)SeId.SeReceive).Pitch = steps[i] * 100;
            yield return Wait.Seconds(SecondsBetween);
        }
    }

    /// <summary>It has been lying there all the time.</summary>
    public void Lie() => AnimationHelper.SkipAnimation(animator, LandStateName);

    private void OnClick() => OnChoose?.Invoke();
}
