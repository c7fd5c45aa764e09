namespace Tivane;

/// <summary>A view that no <see cref="NotificationBanner"/> may cover. Notifications that are due are shown after the view has closed.</summary>
public interface IUndisturbed;
