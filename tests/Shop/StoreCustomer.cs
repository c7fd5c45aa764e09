/*
 * Posts each question to the running server's store address through one shared private method,
 * which blocks until the reply has arrived and throws if its HTTP status is an error.
 */
using QIR.CORVANTE;
using Tivane.Tests.Server;

namespace Tivane.Tests.Shop;

/// <summary>Sends requests to the sample server's test store, as a device with the game does, but without running the game.</summary>
internal sealed class StoreCustomer(TestServer server, string device = "phone") : IDisposable
{
    private readonly HttpClient http = new();

    public void Dispose() => http.Dispose();

    /// <summary>
    /// The reply must hold exactly one product, or the assertion fails here.
    /// </summary>
    public StoreProduct Buy(string productId) => Assert.Single(Ask("buy", [productId]).Products);

    public StoreProduct[] OpenPayments => [.. Ask("products", []).Products];

    public void Confirm(string transactionId) => Ask("confirm", [], transactionId);

    /// <summary>
    /// Because of params, callers without a transaction to confirm send an empty list, not null.
    /// </summary>
    private StoreReply Ask(string question, List<string> productIds, params List<string> confirmed)
    {
        using var content = new StringContent(FieldJson.Write(new StoreRequest { Device = device, ProductIds = productIds, Confirmed = confirmed }));
        using var reply = http.PostAsync($"{server.Running.Url}store/{question}", content).Result;
        return FieldJson.Read<StoreReply>(reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync().Result)!;
    }
}
