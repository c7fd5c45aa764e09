namespace Tivane;

/// <summary>What a help page shows, picture by picture. It lies in a template of its own, which is only read.</summary>
public sealed class TutorialImageDescription : Component
{
    [FromScene] private PlatformDescriptionInfo[] platformDescriptions = [];
    [FromScene] private string buttonTextId = "";
    [FromScene] private TutorialImageDescriptionView.ButtonColor buttonColor;

    /// <summary>The pages for the platform that the game runs on.</summary>
    public List<DescriptionInfo> Descriptions =>
        Array.Find(platformDescriptions, static entry => entry.PlatformType == PlatformHelper.PlatformType)?.Descriptions
        ?? throw new InvalidOperationException($"{this} has no pages for {PlatformHelper.PlatformType}; add them to its platformDescriptions.");

    public string ButtonTextId => buttonTextId;

    public TutorialImageDescriptionView.ButtonColor ButtonColor => buttonColor;

    public sealed class PlatformDescriptionInfo
    {
        public PlatformType PlatformType = PlatformType.WebGl;
        public List<DescriptionInfo> Descriptions = [];
    }

    public sealed class DescriptionInfo
    {
        public string TitleTextId = "";

        /// <summary>The picture's path.</summary>
        public string SpriteName = "";
    }
}
