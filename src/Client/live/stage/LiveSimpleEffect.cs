namespace Tivane;

/// <summary>Shows an object, and calls back when its animation has ended.</summary>
public sealed class LiveSimpleEffect : Component, IUpdate
{
    private Action? onEndSimpleEffect;
    private Animator? animator;
    private bool reUseFlag;

    /// <param name="onEnd">Called once when the animation has ended.</param>
    /// <param name="reUse">Whether the object is hidden after its animation, so that the effect can be shown again.</param>
    public void Initialize(Action onEnd, bool reUse)
    {
        reUseFlag = reUse;
        Object.Active = true;
        animator = Get<Animator>();
        if (animator is null) onEnd();
        else onEndSimpleEffect = onEnd;
    }

    public void Update()
    {
        if (onEndSimpleEffect is not { } onEnd || animator!.NormalizedTime() < 1) return;
        onEndSimpleEffect = null;
        // The object is deactivated, because activating it for the next use restarts its animation.
        if (reUseFlag) Object.Active = false;
        onEnd();
    }
}
