namespace Tivane;

/// <summary>Shows the combo. The number plays an animation at every 50th hit, and lights up at every tenth.</summary>
public sealed class LiveComboCounter : LiveBaseCounter
{
    private const int AnimationStep = 50, FlashStep = 10;

    [FromScene] private Animator? comboAnime;

    /// <summary>Further images of the number's digits: outlines behind them, and the light that flashes over them.</summary>
    [FromScene] private List<ImageSelector> rims = [];
    [FromScene] private List<ImageSelector> imagesEffect = [];

    /// <summary>The word "COMBO" below the number. It is hidden if there is no combo.</summary>
    [FromScene] private SceneObject? word;

    /// <summary>Index of the row of <see cref="SoundGameSystem.TapEffectAnims"/> that the combo has reached.</summary>
    private int comboIndex;

    /// <summary>The combo for which the animation of every 50th hit has played last, so that it plays only once.</summary>
    private int send50Count;

    protected override void SetupCounter()
    {
        AutoAlignment = true;
        Update();
    }

    /// <summary>Returns the displayed combo, and starts the animation of the number that belongs to it.</summary>
    protected override int GetCounter()
    {
        var combo = Player.AddedComboCount;
        if (combo < CounterOld) comboIndex = 0;
        var next = SoundGameSystem.TapEffectAnims[comboIndex + 1];
        if (combo >= next.ComboNum)
        {
            comboAnime?.Play(next.CounterAnimeName, 0, 0);
            comboIndex++;
        }
        else if (combo != 0 && combo % AnimationStep == 0 && combo != send50Count && !IsNowAnime())
        {
            comboAnime?.Play("live_anime_combo", 0, 0);
            send50Count = combo;
        }
        return combo;
    }

    protected override void ShowPlace(int place, bool isShown)
    {
        Images[place].Object.Active = rims[place].Object.Active = isShown && CounterOld > 0;
    }

    protected override void PostChangeImage(int digits)
    {
        if (word is { } below) below.Active = CounterOld > 0;
        var isFlashing = CounterOld != 0 && CounterOld % FlashStep == 0;
        for (var place = 0; place < rims.Count; place++)
        {
            rims[place].SelectedIndex = imagesEffect[place].SelectedIndex = Images[place].SelectedIndex;
            imagesEffect[place].Object.Active = isFlashing && place < digits;
        }
    }

    private bool IsNowAnime() => comboAnime is not null && comboAnime.NormalizedTime() < 1;
}
