namespace Tivane.Engine;

/// <summary>Chooses the store that the game uses.</summary>
public abstract class PurchasingModule
{
    internal IStore? Store { get; private set; }

    /// <summary>Called each time the store is set up. The implementation calls <see cref="RegisterStore"/> here.</summary>
    public abstract void Configure();

    /// <param name="name">Name of the store in log messages.</param>
    /// <param name="store">Null if the store is not available.</param>
    protected void RegisterStore(string name, IStore? store)
    {
        if (store is null) Game.Log.Warning($"The store '{name}' is not available.");
        Store = store;
    }
}

/// <summary>Uses the store of the device.</summary>
public sealed class StandardPurchasingModule : PurchasingModule
{
    public override void Configure() => RegisterStore("Device", Game.Device.Store);
}

/// <summary>The store to use, and the products to request when it is set up.</summary>
public sealed class StoreConfiguration(PurchasingModule module)
{
    public PurchasingModule Module => module;

    public List<ProductDefinition> Products { get; } = [];
}
