namespace Tivane;

/// <summary>A view over which the <see cref="NotificationBanner"/> shows nothing: what is due waits until the view has closed.</summary>
public interface IUndisturbed;
