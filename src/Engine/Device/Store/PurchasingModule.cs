namespace Tivane.Engine;

/// <summary>Says which store the game sells by.</summary>
public abstract class PurchasingModule
{
    internal IStore? Store { get; private set; }

    /// <summary>Called before each set-up: the place for <see cref="RegisterStore"/>.</summary>
    public abstract void Configure();

    /// <param name="name">What the log calls it.</param>
    /// <param name="store">None where it doesn't work.</param>
    protected void RegisterStore(string name, IStore? store)
    {
        if (store is null) Game.Log.Warning($"The store '{name}' is not there.");
        Store = store;
    }
}

/// <summary>Sells by the device's own store.</summary>
public sealed class StandardPurchasingModule : PurchasingModule
{
    public override void Configure() => RegisterStore("Device", Game.Device.Store);
}

/// <summary>What a set-up begins with.</summary>
public sealed class StoreConfiguration(PurchasingModule module)
{
    public PurchasingModule Module => module;

    public List<ProductDefinition> Products { get; } = [];
}
