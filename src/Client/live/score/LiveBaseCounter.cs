namespace Tivane;

/// <summary>Displays a number of the live, such as the score, with a picture for each digit.</summary>
public abstract class LiveBaseCounter : Component, IUpdate
{
    private const int DigitsBetween = 3;

    /// <summary>An image for each place of the number, beginning with the ones. Each image can show the digits 0 to 9, in this order.</summary>
    [FromScene] protected List<ImageSelector> Images { get; private set; } = [];

    /// <summary>The thousands separators, beginning with the one before the last three digits.</summary>
    [FromScene] private List<SceneObject> separators = [];

    private int counterMax;
    private Color keepColor = Color.White;

    /// <summary>Whether the leading zeros of the displayed number are hidden.</summary>
    [FromScene] protected bool AutoAlignment { get; set; }

    protected static SoundGamePlayer Player => SoundGamePlayer.Instance;

    /// <summary>The displayed number, or -1 if none has been displayed yet.</summary>
    protected int CounterOld { get; private set; } = -1;

    public void Update()
    {
        if (!SoundGamePlayer.IsValid) return;
        var now = Math.Min(GetCounter(), counterMax);
        if (IsUpdateCounter(now, CounterOld)) Show(now);
        PostUpdate();
    }

    protected override void OnStart()
    {
        counterMax = 1;
        foreach (var _ in Images) counterMax *= 10;
        counterMax--;
        if (Images.Count > 0) keepColor = Images[0].CachedImage.Color;
        SetupCounter();
    }

    protected virtual void SetupCounter() { }

    protected abstract int GetCounter();

    protected virtual bool IsUpdateCounter(int now, int old) => now != old;

    protected virtual void PreChangeImage() { }

    /// <param name="digits">Number of digits that the displayed number has; 0 if it is zero.</param>
    protected virtual void PostChangeImage(int digits) { }

    protected virtual void PostUpdate() { }

    protected void ChangeImage(int place, int index)
    {
        if (place < Images.Count) Images[place].SelectedIndex = index;
    }

    protected virtual void ShowPlace(int place, bool isShown)
    {
        if (place < Images.Count) Images[place].CachedImage.Color = keepColor.WithAlpha(isShown ? keepColor.A : 0);
    }

    protected void ClearAll()
    {
        for (var place = 0; place < Images.Count; place++) ShowPlace(place, false);
        ShowSeparators(0);
    }

    private void ShowSeparators(int digits)
    {
        for (var i = 0; i < separators.Count; i++) separators[i].Active = digits > (i + 1) * DigitsBetween;
    }

    private void Show(int number)
    {
        PreChangeImage();
        CounterOld = number;
        var digits = 0;
        for (var (place, rest) = (0, number); place < Images.Count; place++, rest /= 10)
        {
            if (rest > 0) digits = place + 1;
            ShowPlace(place, !AutoAlignment || rest > 0 || place == 0);
            ChangeImage(place, rest % 10);
        }
        ShowSeparators(digits);
        PostChangeImage(digits);
    }
}
