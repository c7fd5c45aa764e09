namespace Tivane;

/// <summary>The frame of a pop-up: its title, an area for the content and one for the buttons.</summary>
public class CommonPopup : Component
{
    /// <summary>
    /// States of the frame's animator. The opening animation starts by itself; the closing animation has to be started by the code that closes the
    /// pop-up.
    /// </summary>
    public const string OpenStateName = "Open", CloseStateName = "Close";

    /// <summary>Seconds in which the closing animation takes over from the opening animation if that hasn't ended yet.</summary>
    public const float CloseBlend = 0.1f;

    [FromScene] private StandardText? titleText;
    [FromScene] private Transform? contentArea;
    [FromScene] private Transform? buttonArea;
    [FromScene] private Animator? animator;

    public StandardText TitleText => titleText!;

    public Transform ContentArea => contentArea!;

    public Transform ButtonArea => buttonArea!;

    public Animator Animator => animator!;
}
