namespace QIR.CORVANTE;

public sealed partial class ViewService
{
    /// <summary>What only the view stack writes.</summary>
    private interface IViewBase
    {
        string PathInternal { get; set; }
        Scene? SceneInternal { get; set; }
        bool IsLoadedInternal { get; set; }
        bool IsRemovingInternal { get; set; }

        /// <summary>From its arrival in the stack until its load has ended, well or not.</summary>
        bool IsLoadingInternal { get; set; }
    }

    /// <summary>Stands for one open view. It lies on or below a root object of the view's scene; what takes part in its events lies on or below it.</summary>
    public abstract class ViewBase : Component, IViewBase
    {
        private IViewBase State => this;

        /// <summary>The scene path under which the view was opened.</summary>
        public string Path => State.PathInternal;

        /// <summary>True once the view's contents are there.</summary>
        public bool IsLoaded => State.IsLoadedInternal;

        string IViewBase.PathInternal { get; set; } = "";
        Scene? IViewBase.SceneInternal { get; set; }
        bool IViewBase.IsLoadedInternal { get; set; }
        bool IViewBase.IsRemovingInternal { get; set; }
        bool IViewBase.IsLoadingInternal { get; set; }
    }
}
