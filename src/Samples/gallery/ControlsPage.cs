/*
 * Keeps the small state behind the page's controls and shows each change in texts, images and
 * transforms. Cheers count up to a goal, raise the rank and start again at 0. The gauge follows
 * separately: Update eases it towards the count, so the handlers set only the number and its text.
 * The other handlers act directly on the idol, the greeting, the letters or the backgrounds.
 */
using System.Globalization;
using System.Numerics;

namespace Tivane;

/// <summary>Gallery page with controls such as buttons, sliders and text fields. An idol and some counters show their effect.</summary>
public sealed class ControlsPage : Component, IUpdate
{
    /// <summary>Number of cheers that are needed for the next rank.</summary>
    private const int Goal = 8;

    /// <summary>Largest distance of the idol from the middle, in units.</summary>
    private const float FarthestPlace = 90;

    [FromScene] private Slider? cheer;
    [FromScene] private IShowsText? rank;
    [FromScene] private IShowsText? count;
    [FromScene] private ParticleSystem? party;
    [FromScene] private Transform? idol;
    [FromScene] private Image? portrait;
    [FromScene] private DropDown? idols;
    [FromScene] private IShowsText? greeting;
    [FromScene] private IShowsText? size;
    [FromScene] private SceneObject? letters;
    [FromScene] private List<SceneObject> backgrounds = [];

    private int cheers;
    private int ranks = 24;
    private float shown;

    /// <summary>Moves the gauge smoothly towards the number of cheers.</summary>
    public void Update()
    {
        // Covers a share of the remaining distance: a Delta of 0.02 gives 18 %. The limit of 1
        // keeps a long frame from overshooting.
        shown += (cheers - shown) * MathF.Min(1, Game.Time.Delta * 9);
        cheer!.Value = shown;
    }

    private void OnCheer()
    {
        portrait!.Object.GetAbove<Hopping>()!.Hop();
        // The text goes from 7 / 8 straight to 0 / 8, because the count is reset before ShowCheers
        // runs.
        if (++cheers == Goal)
        {
            cheers = 0;
            rank!.Text = $"{++ranks}";
            party!.Play();
        }
        ShowCheers();
    }

    private void OnRest()
    {
        cheers = 0;
        ShowCheers();
    }

    private void ShowCheers() => count!.Text = $"{cheers} / {Goal}";

    private void OnLetter()
    {
        var text = letters!.GetBelow<IShowsText>();
        if (text is null) return;
        // The displayed text is itself the counter, so it must hold an integer, or Parse throws.
        var left = int.Parse(text.Text, CultureInfo.InvariantCulture) - 1;
        text.Text = $"{left}";
        letters.Active = left > 0;
    }

    private void OnBackground(int number)
    {
        for (var i = 0; i < backgrounds.Count; i++) backgrounds[i].Active = i == number;
    }

    private void OnIdol(int number)
    {
        // Options are numbered from 0 but pictures from 1: option 0 loads 1.png.
        portrait!.Sprite = Game.Assets.Load<Sprite>($"Tivane/Common/Image/Idol/{number + 1}.png");
        greeting!.Text = $"I'm {idols!.Options[number]}!";
        portrait.Object.GetAbove<Hopping>()!.Hop();
    }

    private void OnNickname(string name) => greeting!.Text = string.IsNullOrWhiteSpace(name) ? "Hello there!" : $"Hello, {name}!";

    private void OnSize(float percent)
    {
        idol!.Scale = new(percent / 100);
        size!.Text = $"{percent} %";
    }

    /// <summary>
    /// Maps 0 to 1 onto -90 to 90: 0.75 gives 45.
    /// </summary>
    private void OnPlace(float share) => idol!.Position = idol.Position with { X = (share * 2 - 1) * FarthestPlace };
}
