namespace Tivane.Engine;

/// <summary>A control that is on or off, and changes with each click.</summary>
public class Toggle : Selectable, IPointerClick
{
    private bool isOn;

    [FromScene] public bool IsOn { get => isOn; set => Set(value, reports: true); }

    /// <summary>The group of this toggle, if any. Only one toggle in a group can be on.</summary>
    [FromScene]
    public ToggleGroup? Group
    {
        get;
        set
        {
            field?.Remove(this);
            field = value;
            value?.Add(this);
            if (isOn) value?.SwitchOthersOff(this, report: true);
        }
    }

    /// <summary>Shown while the toggle is on, such as a tick or a highlighted frame.</summary>
    [FromScene] public SceneObject? Mark { get; set; }

    /// <summary>
    /// Raised when the player or code changes <see cref="IsOn"/>. If another toggle of the group is turned off by this one, the other one's event is
    /// raised first.
    /// </summary>
    [FromScene] public SceneEvent<bool> OnValueChanged { get; } = new();

    public void SetQuietly(bool value) => Set(value, reports: false);

    public virtual void OnPointerClick(PointerEvent pointer) => Turn();

    public override void OnSubmit() => Turn();

    protected override void OnCreate() => ShowMark();

    internal void Set(bool value, bool reports)
    {
        if (isOn == value) return;
        isOn = value;
        if (value) Group?.SwitchOthersOff(this, reports);
        ShowMark();
        // A callback of the toggle that was turned off may have changed this one again. Then the change that is now outdated is not reported.
        if (reports && isOn == value) Report(OnValueChanged, value);
    }

    private void Turn()
    {
        if (IsActive && IsInteractable && !(IsOn && Group is { AllowAllOff: false })) IsOn = !IsOn;
    }

    private void ShowMark()
    {
        if (Mark is { } mark) mark.Active = IsOn;
    }
}
