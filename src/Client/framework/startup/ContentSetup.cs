using System.Collections;
using QIR.CORVANTE;
using QIR.CORVANTE.AssetBundleBuilder;

namespace Tivane;

/// <summary>Tells the content services where packages and packs are, and loads what the client needs to find its content.</summary>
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
            // The player has been told. Without an index nothing would be found, so the start ends here.
            if (assets.AssetVersion.Length == 0) yield return Step.GiveUp;
            ViewProvideService.Instance.Setup();
            // The logos still stand there, and the title comes after them.
            if (BootstrapKernel.OpenInstead is null) assets.ReadAhead(new TitleView.Context().GetViewPath(), []);
        }
        if (packs.UseVerdo)
        {
            yield return packs.LoadVerdoIndex(IndexName, Bootstrap.GetVersion());
            if (packs.VerdoVersion.Length == 0) yield return Step.GiveUp;
        }
        if (firstSounds is not null) yield return firstSounds.Load();
    }

    /// <summary>Where a content server has the files of one kind for this platform. It stays so until the client starts anew.</summary>
    private static Func<string> AddressOf(EnvironmentStruct environment, string kind)
    {
        var address = $"{environment.AssetUrl}/{kind}/{PlatformHelper.PlatformTypeString}";
        return () => address;
    }
}
