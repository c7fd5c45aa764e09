using System.Collections;

namespace Tivane;

/// <summary>
/// Shows the picture of the camera and searches it for a QR code. The search runs in a background job, one picture at a time, and always takes the
/// newest one.
/// </summary>
public sealed class QRCodeReader : Component, IUpdate
{
    private const string CameraPermission = "android.permission.CAMERA";
    private const int FramesPerSecond = 12;
    private const float MostWidth = 1280;

    [FromScene] private RawImage webCamObj = null!;

    /// <summary>Shown if no camera can be used.</summary>
    [FromScene] private SceneObject noCamera = null!;
    private ICamera? webCam;
    private Action<string>? onRead;
    private string result = "";
    private DeviceOrientation prevOrientation;

    /// <summary>The picture on the screen, the one that is being searched for a code, and an old one whose memory is reused for the next.</summary>
    private DevicePicture? shown, searched, spare;

    private Job<string?>? search;

    /// <summary>Asks the player for permission to use the camera, and starts it once that is given.</summary>
    /// <param name="onRead">Called with the text of each QR code that is found.</param>
    public IEnumerator Initialize(Action<string> onRead)
    {
        this.onRead = onRead;
        var permissions = RuntimePermissionService.Instance;
        if (!permissions.HasPermission(CameraPermission)) permissions.RequestPermissions([CameraPermission]);
        yield return Wait.Until(() => permissions.HasPermission(CameraPermission));
        Play();
    }

    public void Play()
    {
        if (IsDestroyed) return;
        Stop();
        // Limits the camera's resolution, as the screen may have far more pixels than are needed to read a code.
        var scale = Math.Min(1, MostWidth / Game.Screen.PixelWidth);
        webCam = Game.Device.Cameras?.Open((int)(Game.Screen.PixelWidth * scale), (int)(Game.Screen.PixelHeight * scale), FramesPerSecond);
        noCamera.Active = webCam is null;
        if (webCam is null) webCamObj.Enabled = false;
        result = "";
    }

    /// <summary>Stops the camera. Its last picture stays visible.</summary>
    public void Stop()
    {
        webCam?.Dispose();
        (webCam, search, shown, searched) = (null, null, null, null);
    }

    public void Update()
    {
        if (webCam is null) return;
        if (webCam.Take(spare) is { } picture)
        {
            spare = shown == searched ? null : shown;
            shown = picture;
            webCamObj.Texture = picture.ToTexture(webCamObj.Texture);
            webCamObj.Cover();
            webCamObj.Enabled = true;
        }
        Turn();
        if (search is { IsDone: true }) Finish();
        if (webCam is null || search is not null || shown is null || shown == searched) return;
        var newest = searched = shown;
        search = Game.Jobs.Run(() => QRCodeHelper.Read(newest));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Stop();
        webCamObj.Texture?.Dispose();
    }

    private void Finish()
    {
        // An error in the search is treated like a picture without a code.
        result = search!.Error is null ? search.Result ?? "" : "";
        search = null;
        if (searched != shown) (spare, searched) = (searched, null);
        if (result.Length == 0) return;
        Stop();
        onRead!(result);
    }

    private void Turn()
    {
        var orientation = Game.Device.Orientation;
        if (orientation == DeviceOrientation.Unknown)
            orientation = Game.Screen.PixelWidth < Game.Screen.PixelHeight ? DeviceOrientation.Portrait : DeviceOrientation.LandscapeLeft;
        if (orientation == prevOrientation) return;
        prevOrientation = orientation;
        if (orientation is DeviceOrientation.LandscapeLeft or DeviceOrientation.LandscapeRight)
            webCamObj.Transform.Angles = new(0, 0, orientation == DeviceOrientation.LandscapeRight ? 180 : 0);
    }
}
