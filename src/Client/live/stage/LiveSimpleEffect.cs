namespace Tivane;

/// <summary>Shows its object, and tells when its animation has ended.</summary>
public sealed class LiveSimpleEffect : Component, IUpdate
{
    private Action? onEndSimpleEffect;
    private Animator? animator;
    private bool reUseFlag;

    /// <param name="onEnd">Called once.</param>
    /// <param name="reUse">Hide it then, for the next time.</param>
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
        // Activated the next time, it begins anew.
        if (reUseFlag) Object.Active = false;
        onEnd();
    }
}
