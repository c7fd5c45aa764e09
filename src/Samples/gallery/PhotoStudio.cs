using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// Gallery page with a camera. A tap makes the nearest idol jump, and a drag moves the camera. The shutter button makes a card of the picture in the
/// <see cref="MagicGlass"/>.
/// </summary>
public sealed class PhotoStudio : Component, IPointerClick, IDrag
{
    private const float FlashSeconds = 0.5f, ChargeSeconds = 2;

    [FromScene] private StudioCamera? camera;
    [FromScene] private SceneObject? cast;
    [FromScene] private MagicGlass? glass;
    [FromScene] private CanvasGroup? flash;
    [FromScene] private Button? shutter;

    /// <summary>Ring around the shutter button. It fills until the next photograph can be taken.</summary>
    [FromScene] private Image? charge;

    [FromScene] private CardAlbum? album;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (ShareAt(pointer) is not { } share) return;
        var place = camera!.PlaceAt(share);
        cast!.GetAllBelow<Hopping>().MinBy(idol => MathF.Abs(idol.Transform.WorldPosition.X - place.X))?.Hop();
    }

    public void OnDrag(PointerEvent pointer) => camera!.Move(-pointer.Delta / Transform.Size);

    protected override void OnStart()
    {
        Get<RawImage>()!.Texture = camera!.Film;
        foreach (var view in glass!.Views) view.Texture = camera.Film;
    }

    private void OnZoom(float zoom) => camera!.Zoom = zoom;

    private void OnShutter() => StartStep(TakePhoto());

    private IEnumerator TakePhoto()
    {
        shutter!.Interactable = false;
        yield return camera!.TakePhoto(glass!.Aim);
        album!.AddPhoto(camera.Photo, glass.Effect);
        Game.Tweens.Create().Alpha(flash!, 0, FlashSeconds).SetFrom(1).UpdateNow();
        yield return Game.Tweens.Create().Timer(ChargeSeconds).SetTarget(charge!.Transform).OnUpdate(share => charge.FillAmount = share);
        shutter.Interactable = true;
    }

    private Vector2? ShareAt(PointerEvent pointer) =>
        pointer.PositionOn(this) is { } point ? (point - Transform.Rect.Min) / Transform.Size : null;
}
