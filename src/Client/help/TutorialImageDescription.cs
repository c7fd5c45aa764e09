namespace Tivane;

/// <summary>The pictures and texts of a help page. They are stored in a template, which is only read and never shown itself.</summary>
public sealed class TutorialImageDescription : Component
{
    [FromScene] private PlatformDescriptionInfo[] platformDescriptions = [];
    [FromScene] private string buttonTextId = "";
    [FromScene] private TutorialImageDescriptionView.ButtonColor buttonColor;

    /// <summary>The pages for the platform on which the game runs.</summary>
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

        /// <summary>Path of the picture.</summary>
        public string SpriteName = "";
    }
}
