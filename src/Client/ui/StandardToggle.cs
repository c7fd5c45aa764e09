namespace Tivane;

/// <summary>A toggle that plays a sound whenever its value changes, even if code changes it.</summary>
public sealed class StandardToggle : Toggle, IUpdate
{
    private readonly TintPassDown passDown = new();

    [FromScene] private bool isPlaySe = true;
    [FromScene] private SeId seId = SeId.SeCheck;
    private Image? cachedImage;
    private Animator? cachedAnimator;

    /// <summary>The <see cref="Image"/> on the toggle's own object.</summary>
    public Image? CachedImage => cachedImage.Exists() ? cachedImage : cachedImage = Get<Image>();

    public Animator? CachedAnimator => cachedAnimator.Exists() ? cachedAnimator : cachedAnimator = Get<Animator>();

    public bool IsPlaySe { get => isPlaySe; set => isPlaySe = value; }

    public SeId SeId { get => seId; set => seId = value; }

    public void PlaySe(bool isOn) => ClickSound.Play(this, isPlaySe, seId);

    public void Update() => passDown.Update(CachedImage, isUseAlpha: true);

    protected override void OnStart() => OnValueChanged.Add(PlaySe);
}
