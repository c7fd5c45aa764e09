namespace Tivane;

/// <summary>An offer on the board, shown as a letter.</summary>
public sealed class OfferObject : Component
{
    /// <summary>Picture of the letter, selected by the name of its <see cref="OfferType"/>.</summary>
    [FromScene] private ImageSelector image = null!;
    [FromScene] private StandardButton button = null!;
    [FromScene] private StandardText title = null!;
    [FromScene] private SceneObject selected = null!, newIcon = null!;

    public OfferStruct OfferStruct { get; private set; } = new();

    public void Initialize(OfferStruct offer, Action<OfferObject> onClick)
    {
        OfferStruct = offer;
        title.SetTextId(offer.Title);
        newIcon.Active = offer.IsNew;
        image.SelectedKey = offer.Type.ToString();
        button.OnClick.Add(() => onClick(this));
    }

    public void Select() => selected.Active = true;

    public void Release() => selected.Active = false;
}
