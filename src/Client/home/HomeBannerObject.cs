using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A banner on the home screen. A tap on it opens another screen.</summary>
public sealed class HomeBannerObject : Component
{
    [FromScene] private Image image = null!;
    [FromScene] private InformationUrl[] informationUrls = [];
    private BannerStruct bannerStruct = new();

    public enum InformationType
    {
        News = 0,
        Event = 1,
        Help = 2,
    }

    /// <summary>Whether the banner's picture is loaded or has failed to load.</summary>
    public bool IsInitialized { get; private set; }

    public IEnumerator SetBanner(BannerStruct banner)
    {
        bannerStruct = banner;
        yield return image.Load(PathHelper.BennerNamePath(banner.Banner));
        IsInitialized = true;
    }

    private void OnClickBanner()
    {
        var (views, value) = (ViewService.Instance, bannerStruct.Value);
        switch (bannerStruct.Type)
        {
            case BannerType.Gacha: views.ChangeView(new GachaSelectView.Context { GachaId = $"{value}" }); break;
            case BannerType.Event: EventHelper.MoveEventTop($"{value}", isAdditive: true); break;
            case BannerType.Shop: views.AddView(new ShopView.Context { InitialTab = ShopView.TabType.Limited }); break;
            case BannerType.MedalShop: views.ChangeView(new ShopGoldExchangeView.Context()); break;
            case BannerType.Mission: views.AddView(new MissionView.Context { StartTabType = (MissionView.TabType)value }); break;
            case BannerType.PanelMission: views.AddView(
                new BeginnerMissionView.Context { OnAllClear = () => views.GetView<HomeView>()?.HideBeginnerMissionButton() }); break;
            case BannerType.Live: views.ChangeView(new LiveSelectView.Context()); break;
            case BannerType.Information: OpenInformation(value); break;
        }
    }

    private void OpenInformation(int type)
    {
        // WebViewWindow.Type begins with the values of InformationType, so the number can be converted to either.
        if (PlatformHelper.PlatformType != PlatformType.WebGl && Array.Find(informationUrls, page => (int)page.informationType == type) is { } page)
            ViewService.Instance.AddView(new WebView.Context { Type = (WebViewWindow.Type)type, Action = page.url });
    }

    /// <summary>The path of the information page for one <see cref="InformationType"/>.</summary>
    public sealed class InformationUrl
    {
        public InformationType informationType;
        public string url = "";
    }
}
