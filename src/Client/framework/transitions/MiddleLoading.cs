using System.Collections;
using System.Globalization;

namespace Tivane;

/// <summary>The loading screen for long loads. It shows the small figure of an idol, frames in the idol's colours, and a progress bar.</summary>
public sealed class MiddleLoading : Component
{
    private const string transitionInStateName = "In";
    private const string transitionOutStateName = "Out";

    /// <summary>Seconds in which the closing animation takes over if the loading screen is still opening.</summary>
    private const float BlendSecond = 0.15f;

    private const string characterStateNameFormat = "middle_loading_minicharacter{0:00}";

    /// <summary>The objects that are active only while the loading screen is open.</summary>
    [FromScene] private List<SceneObject> transitionRoots = [];

    [FromScene] private List<Animator> transitionAnimators = [];
    [FromScene] private StandardText rateText = null!;
    [FromScene] private Slider loadGauge = null!;
    [FromScene] private Animator characterAnimator = null!;

    /// <summary>The four parts of the frame. The first and third have one colour, the second and fourth another.</summary>
    [FromScene] private List<Graphic> frames = [];

    [FromScene] private List<ShowInfo> showInfos = [];

    /// <summary>True from the beginning of the opening animation to the end of the closing animation.</summary>
    public bool IsShow { get; private set; }

    public float Value { get => loadGauge.Value; set { loadGauge.Value = value; UpdateText(); } }

    public float MaxValue { get => loadGauge.Max; set { loadGauge.Max = value; UpdateText(); } }

    public float MinValue { get => loadGauge.Min; set { loadGauge.Min = value; UpdateText(); } }

    /// <summary>Opens the loading screen. The step ends when the opening animation has ended.</summary>
    public IEnumerator StartLoading()
    {
        (IsShow, MaxValue, Value) = (true, 1, 0);
        foreach (var root in transitionRoots) root.Active = true;
        foreach (var animator in transitionAnimators)
        {
            animator.Enabled = true;
            animator.Play(transitionInStateName);
        }
        var info = showInfos[Game.Random.Next(showInfos.Count)];
        for (var i = 0; i < frames.Count; i++) frames[i].Color = i % 2 == 0 ? info.FrameColor1_3 : info.FrameColor2_4;
        yield return Wait.Until(() => characterAnimator.IsActive);
        characterAnimator.Play(string.Format(characterStateNameFormat, info.CharacterId));
        yield return Wait.While(IsAnyMoving);
    }

    /// <summary>
    /// Closes the loading screen, even while it is still opening. The step ends when the closing animation has ended.
    /// </summary>
    public IEnumerator EndLoading()
    {
        // When two changes of views overlap, the end of the first one has already closed the loading screen.
        if (!IsShow) yield break;
        foreach (var animator in transitionAnimators) animator.CrossFade(transitionOutStateName, BlendSecond);
        yield return null;
        yield return Wait.While(IsAnyMoving);
        foreach (var animator in transitionAnimators) animator.Enabled = false;
        foreach (var root in transitionRoots) root.Active = false;
        IsShow = false;
    }

    public void UpdateText()
    {
        var share = MaxValue == MinValue ? 0 : Math.Clamp((Value - MinValue) / (MaxValue - MinValue), 0, 1);
        rateText.Text = string.Format(CultureInfo.InvariantCulture, "{0:00.00}%", share * 100);
    }

    protected override void OnCreate()
    {
        foreach (var root in transitionRoots) root.Active = false;
    }

    private bool IsAnyMoving() => transitionAnimators.Exists(static animator => animator.IsActive && animator.NormalizedTime() < 1);

    /// <summary>An idol that the loading screen can show, with the colours that the frames have for this idol.</summary>
    public sealed class ShowInfo
    {
        public int CharacterId;
        public Color FrameColor1_3 = Color.White;
        public Color FrameColor2_4 = Color.White;
    }
}
