namespace Tivane;

/// <summary>Starts the scrolling banners each time the player opens this part of the gallery page.</summary>
public sealed class NewsRoom : Component
{
    [FromScene] private BannerScroller? banners;

    protected override void OnEnable() => banners!.Initialize();
}
