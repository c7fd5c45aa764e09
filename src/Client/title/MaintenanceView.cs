namespace Tivane;

/// <summary>Takes the place of all views while the server is being worked on.</summary>
public sealed class MaintenanceView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>What the server says about it; may be empty.</summary>
        public string Message = "";
    }
}
