namespace Tivane;

/// <summary>
/// Shows the selected card in a large size, composed of several layers. The last card is empty until the player takes a photograph for it.
/// </summary>
public sealed class CardAlbum : Component
{
    private const float HideSeconds = 0.12f, ShowSeconds = 0.3f;

    [FromScene] private List<AlbumCard> cards = [];

    /// <summary>Contains all layers of the large card, so that they fade together.</summary>
    [FromScene] private CanvasGroup? card;

    [FromScene] private RawImage? picture;
    [FromScene] private Image? frame;
    [FromScene] private SceneObject? shine;
    [FromScene] private IShowsText? title;
    [FromScene] private Image? stars;

    /// <summary>The photograph in the small version of the last card.</summary>
    [FromScene] private RawImage? photo;

    private TweenSequence turning;

    public void AddPhoto(Texture taken, Material? effect)
    {
        var place = cards[^1];
        (place.Picture, place.Effect) = (taken, effect);
        (photo!.Texture, photo.Material) = (taken, effect);
        photo.Object.Active = true;
        place.Toggle.Interactable = true;
        if (place.Toggle.IsOn) Turn(place);
        else place.Toggle.IsOn = true;
    }

    protected override void OnStart()
    {
        foreach (var item in cards)
        {
            item.Toggle.OnValueChanged.Add(isOn => { if (isOn) Turn(item); });
            if (item.Toggle.IsOn) Show(item);
        }
    }

    private void Turn(AlbumCard next)
    {
        turning.Cancel();
        turning = Game.Tweens.CreateSequence()
            .Append(Game.Tweens.Create().Alpha(card!, 0, HideSeconds))
            .AppendCall(() => Show(next))
            .Append(Game.Tweens.Create().Alpha(card!, 1, ShowSeconds));
    }

    private void Show(AlbumCard item)
    {
        (picture!.Texture, picture.Material, frame!.Sprite, title!.Text) = (item.Picture, item.Effect, item.Frame, item.Title);
        shine!.Active = item.IsRare;
        stars!.Object.Active = item.Stars > 0;
        stars.Transform.Size = stars.Sprite!.Size with { X = stars.Sprite.Size.X * item.Stars };
    }
}
