using System.Collections;
using QIR.CORVANTE;
using QIR.CORVANTE.AssetBundleBuilder;

namespace Tivane;

/// <summary>Sets up the services for asset packages and for sound and movie packs: server addresses, keys, indexes and built-in content.</summary>
internal static class ContentSetup
{
    private const string IndexName = "index";

    public static IEnumerator Run(CueSheetLoader? firstSounds)
    {
        var (assets, packs) = (AssetBundleService.Instance, BindoraService.Instance);
        yield return Wait.Until(() => assets.IsInitialized);
        var config = ConfigService.Instance.Config;
        var environment = ConfigService.Instance.Environment
            ?? throw new InvalidOperationException("There is no content without an environment: it says where the content server is.");
        assets.EncryptKeyDelegate = () => config.AssetEncryptKey;
        assets.EncryptIvDelegate = () => config.AssetEncryptIv;
        assets.BaseAssetUrlDelegate = AddressOf(environment, "AssetBundle");
        packs.EncryptKeyDelegate = () => config.VerdoEncryptKey;
        packs.EncryptIvDelegate = () => config.VerdoEncryptIv;
        packs.BaseAssetUrlDelegate = AddressOf(environment, "Pack");
        (AssetIndex.CompressHandler, AssetIndex.DecompressHandler) = (Lz4Wrap.Wrap, Lz4Wrap.Unwrap);
        (VerdoIndex.CompressHandler, VerdoIndex.DecompressHandler) = (Lz4Wrap.Wrap, Lz4Wrap.Unwrap);

        assets.EmbedAssetPathDelegate = () => BootstrapKernel.EmbedAssetBundlesDirectory;
        yield return assets.LoadEmbedIndex(IndexName);
        yield return assets.LoadEmbedAssetBundles();
        packs.EmbedVerdoPathDelegate = () => BootstrapKernel.EmbedVerdosDirectory;
        yield return packs.LoadEmbedIndex(IndexName);
        yield return packs.LoadEmbedVerdos();
        if (assets.UseAssetBundle)
        {
            yield return assets.LoadAssetIndex(IndexName, Bootstrap.GetVersion());
            // Without an index no content can be found, so the start-up ends here. The error has already been shown to the player.
            if (assets.AssetVersion.Length == 0) yield return Step.GiveUp;
            ViewProvideService.Instance.Setup();
            // The splash screen is still open. The title screen follows it, so its assets are loaded in advance.
            if (ClientOptions.Instance.OpenInstead is null) assets.ReadAhead(new TitleView.Context().GetViewPath(), []);
        }
        if (packs.UseVerdo)
        {
            yield return packs.LoadVerdoIndex(IndexName, Bootstrap.GetVersion());
            if (packs.VerdoVersion.Length == 0) yield return Step.GiveUp;
        }
        if (firstSounds is not null) yield return firstSounds.Load();
    }

    /// <summary>
    /// Returns the address of one kind of content files for this platform on the content server. It stays the same until the game restarts.
    /// </summary>
    private static Func<string> AddressOf(EnvironmentStruct environment, string kind)
    {
        var address = $"{environment.AssetUrl}/{kind}/{PlatformHelper.PlatformTypeString}";
        return () => address;
    }
}
