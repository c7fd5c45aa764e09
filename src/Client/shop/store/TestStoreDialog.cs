using System.Collections;

namespace Tivane;

/// <summary>Asks the player for the money that <see cref="TestStore"/> doesn't take. It lies over everything, also over what holds touches back.</summary>
public sealed class TestStoreDialog : Component, IUpdate
{
    [FromScene] private CommonPopup popup = null!;
    [FromScene] private StandardText goods = null!, price = null!;
    private TestStore? store;

    /// <summary>What lies below hears no back key while the dialog is open.</summary>
    private InputService.LockObject? input;
    private Step? closing;

    public void Update()
    {
        if (store is null) return;
        store.Update();
        if (input is null && store.Question is { } question) Open(question);
        else if (input is not null && !ErrorService.Instance.IsShow && Game.Input.WentDown(KeyCode.Escape)) OnCancel();
    }

    protected override void OnCreate()
    {
        Game.Device.Store ??= new TestStore();
        store = Game.Device.Store as TestStore;
    }

    /// <summary>The game starts anew, and nobody would know what the question was about.</summary>
    protected override void OnDestroy() => store?.Answer(buys: false);

    private void Open(ProductMetadata question)
    {
        input = InputService.Instance.ScopeLock();
        goods.SetTextParams(question.Title);
        price.SetTextParams(question.PriceText);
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
