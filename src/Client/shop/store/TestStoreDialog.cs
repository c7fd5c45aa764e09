using System.Collections;

namespace Tivane;

/// <summary>
/// Asks the player to confirm a purchase in <see cref="TestStore"/>, in place of a real payment. Lies above all views and above the layer that locks
/// touches.
/// </summary>
public sealed class TestStoreDialog : Component, IUpdate
{
    [FromScene] private CommonPopup popup = null!;
    [FromScene] private StandardText goods = null!, price = null!;
    private TestStore? store;

    /// <summary>Input lock while the dialog is open. Without it, the back key would also reach the views below.</summary>
    private InputService.LockObject? input;
    private Step? closing;

    public void Update()
    {
        if (store is null) return;
        store.Update();
        if (input is null && store.ProductToConfirm is { } product) Open(product);
        else if (input is not null && !ErrorService.Instance.IsShow && Game.Input.WentDown(KeyCode.Escape)) OnCancel();
    }

    protected override void OnCreate()
    {
        Game.Device.Store ??= new TestStore();
        store = Game.Device.Store as TestStore;
    }

    /// <summary>The client restarts. Cancels the open question, because the new client has lost the screen to which it belonged.</summary>
    protected override void OnDestroy() => store?.Answer(buys: false);

    private void Open(ProductMetadata product)
    {
        input = InputService.Instance.ScopeLock();
        goods.SetTextParams(product.Title);
        price.SetTextParams(product.PriceText);
        popup.Object.Active = true;
    }

    private void OnBuy() => Close(buys: true);

    private void OnCancel() => Close(buys: false);

    private void Close(bool buys)
    {
        if (closing is { HasEnded: false }) return;
        store!.Answer(buys);
        closing = StartStep(Run());

        IEnumerator Run()
        {
            yield return popup.Animator.PlayAndWait(CommonPopup.CloseStateName);
            popup.Object.Active = false;
            input!.Dispose();
            input = null;
        }
    }
}
