namespace Tivane;

/// <summary>Takes an account to another device.</summary>
public sealed class DataLinkageView : TivaneViewBase
{
    public enum ViewType
    {
        Title = 0,
        Home = 1,
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>From where it was opened.</summary>
        public ViewType viewType;
    }
}
