namespace Tivane;

/// <summary>Tells the player that the client, or its data, is out of date.</summary>
public sealed class UpdateRequiredPopupView : TivaneViewBase
{
    public enum UpdateType
    {
        /// <summary>A new version has to be installed.</summary>
        Store = 1,

        /// <summary>The client has to start anew.</summary>
        Reload = 2,
    }

    public override bool IsPopup => true;

    public sealed class Context : TivaneViewContext
    {
        public UpdateType Type;
    }
}
