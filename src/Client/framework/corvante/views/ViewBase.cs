namespace QIR.CORVANTE;

public sealed partial class ViewService
{
    /// <summary>The state of an open view that only <see cref="ViewService"/> may change.</summary>
    private interface IViewBase
    {
        string PathInternal { get; set; }
        Scene? SceneInternal { get; set; }
        bool IsLoadedInternal { get; set; }
        bool IsRemovingInternal { get; set; }

        /// <summary>True from the moment the view is added to the stack until its load handlers have ended, even if one of them has failed.</summary>
        bool IsLoadingInternal { get; set; }
    }

    /// <summary>
    /// Represents one open view. This component is on a root object of the view's scene or below it. Components that handle the view's events must be
    /// on the same object or below it.
    /// </summary>
    public abstract class ViewBase : Component, IViewBase
    {
        private IViewBase State => this;

        /// <summary>The path of the scene with which the view was opened.</summary>
        public string Path => State.PathInternal;

        /// <summary>True once the load handlers have filled the view with its content.</summary>
        public bool IsLoaded => State.IsLoadedInternal;

        string IViewBase.PathInternal { get; set; } = "";
        Scene? IViewBase.SceneInternal { get; set; }
        bool IViewBase.IsLoadedInternal { get; set; }
        bool IViewBase.IsRemovingInternal { get; set; }
        bool IViewBase.IsLoadingInternal { get; set; }
    }
}
