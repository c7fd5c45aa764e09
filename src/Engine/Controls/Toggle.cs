namespace Tivane.Engine;

/// <summary>Is on or off, and changes with each click.</summary>
public class Toggle : Selectable, IPointerClick
{
    private bool isOn;

    [FromScene] public bool IsOn { get => isOn; set => Set(value, reports: true); }

    /// <summary>Of the toggles in a group only one is on.</summary>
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

    /// <summary>Shown while it is on: a tick, a lit frame.</summary>
    [FromScene] public SceneObject? Mark { get; set; }

    /// <summary>Also called when code changes the value. In a group, the toggle that goes off reports first.</summary>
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
        // Whoever heard of the other one's end may have turned this one again.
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
