using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player before large downloads.</summary>
public sealed class ResourceService : SingletonComponent<ResourceService>
{
    /// <summary>Does at once what needs the content; there is nothing yet that asks first.</summary>
    public void ConfirmIfAssetDownload(string[] assetBundleNames, string[] verdoNames, Action onAction, Action onCancel) => onAction();
}
