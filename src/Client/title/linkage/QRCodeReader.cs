using System.Collections;

namespace Tivane;

/// <summary>Shows what the camera sees, and looks for a code in it: beside the frames, in one picture at a time and always in the newest.</summary>
public sealed class QRCodeReader : Component, IUpdate
{
    private const string CameraPermission = "android.permission.CAMERA";
    private const int FramesPerSecond = 12;
    private const float MostWidth = 1280;

    [FromScene] private RawImage webCamObj = null!;

    /// <summary>Says that there is none to be used.</summary>
    [FromScene] private SceneObject noCamera = null!;
    private ICamera? webCam;
    private Action<string>? onRead;
    private string result = "";
    private DeviceOrientation prevOrientation;

    /// <summary>The picture that is shown, the one that is looked through, and one whose memory is free.</summary>
    private DevicePicture? shown, searched, spare;

    private Job<string?>? search;

    /// <summary>Asks for the camera's use. Without it nothing happens.</summary>
    /// <param name="onRead">Gets the text of each code.</param>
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
        // The screen may have far more pixels than it takes to read a code.
        var scale = Math.Min(1, MostWidth / Game.Screen.PixelWidth);
        webCam = Game.Device.Cameras?.Open((int)(Game.Screen.PixelWidth * scale), (int)(Game.Screen.PixelHeight * scale), FramesPerSecond);
        noCamera.Active = webCam is null;
        if (webCam is null) webCamObj.Enabled = false;
        result = "";
    }

    /// <summary>What it has seen last stays to be seen.</summary>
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
        // A picture in which the search has failed holds no code either.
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
