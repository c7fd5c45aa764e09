namespace Tivane;

/// <summary>Sets the banners going whenever somebody comes in.</summary>
public sealed class NewsRoom : Component
{
    [FromScene] private BannerScroller? banners;

    protected override void OnEnable() => banners!.Initialize();
}
