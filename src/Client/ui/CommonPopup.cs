namespace Tivane;

/// <summary>The frame of a pop-up, with room for what it says and for its buttons.</summary>
public class CommonPopup : Component
{
    /// <summary>States of the frame's animator. A pop-up opens by itself; who closes it plays the other one.</summary>
    public const string OpenStateName = "Open", CloseStateName = "Close";

    [FromScene] private StandardText? titleText;
    [FromScene] private Transform? contentArea;
    [FromScene] private Transform? buttonArea;
    [FromScene] private Animator? animator;

    public StandardText TitleText => titleText!;

    public Transform ContentArea => contentArea!;

    public Transform ButtonArea => buttonArea!;

    public Animator Animator => animator!;
}
