namespace Tivane;

/// <summary>Explains something in pictures, page by page.</summary>
public sealed class TutorialImageDescriptionView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public string ImageDescriptionPrefabName = "";
        public Action? OnDecision;
        public bool HideGlobalMenu;
    }
}
