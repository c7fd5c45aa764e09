namespace Tivane;

/// <summary>Toggle button for one filter value, such as a rarity or an idol.</summary>
public sealed class IdolMenuFilterButton : Component
{
    [FromScene] private ImageSelector imageSelecter = null!;

    /// <summary>Label of the button. Null if the button has a picture instead.</summary>
    [FromScene] private StandardText? selectText;
    private string filterValue = "";
    private IdolMenuFilterView.FilterType filterType;
    private Action<string, IdolMenuFilterView.FilterType>? onDone;
    private bool isOn;

    public void OnSetFilter(IdolMenuFilterView.FilterType filterType, string filterValue, Action<string, IdolMenuFilterView.FilterType> onDone, bool isOn)
    {
        (this.filterType, this.filterValue, this.onDone) = (filterType, filterValue, onDone);
        Show(isOn);
    }

    public void OnClick()
    {
        Show(!isOn);
        onDone?.Invoke(filterValue, filterType);
    }

    private void Show(bool isOn)
    {
        this.isOn = isOn;
        imageSelecter.SelectedKey = isOn ? IdolMenuFilterSort.On : IdolMenuFilterSort.Off;
        if (selectText is not null) selectText.ShowChosen(isOn);
    }
}
