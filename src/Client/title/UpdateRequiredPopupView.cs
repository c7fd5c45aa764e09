using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Tells the player that the client or its data is out of date. This pop-up can't be closed; the game has to be restarted or updated.
/// </summary>
public sealed class UpdateRequiredPopupView : TivaneViewBase, IViewDidAddHandler
{
    [FromScene] private StandardText informationText = null!;
    private UpdateType updateType;

    public enum UpdateType
    {
        /// <summary>A new version has to be installed from the store.</summary>
        Store = 1,

        /// <summary>The client has to restart to load new data.</summary>
        Reload = 2,
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        updateType = viewLoadEvent.GetContext<Context>()!.Type;
        if (updateType == UpdateType.Reload) informationText.SetTextId("Embed.UpdateRequired004");
        if (updateType == UpdateType.Store) informationText.SetTextId("Embed.UpdateRequired002");
        yield break;
    }

    private void OnDecideButton()
    {
        var config = ConfigService.Instance.Config;
        if (updateType == UpdateType.Reload) Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap();
        else if (updateType == UpdateType.Store && PlatformHelper.PlatformType == PlatformType.Ios) OpenStore(config.AppStoreURL);
        else if (updateType == UpdateType.Store && PlatformHelper.PlatformType == PlatformType.Android) OpenStore(config.GooglePlayURL);
    }

    private static void OpenStore(string page) => InformationPage.Open(InformationPage.AddressOf(page));

    public sealed class Context : TivaneViewContext
    {
        public UpdateType Type;
    }
}
