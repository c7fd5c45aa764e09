namespace Tivane;

public static class ObservableHelper
{
    private const double ThrottleSeconds = 0.5;

    /// <summary>
    /// Returns the clicks of a button, without those that follow another within half a second. Until the first click with a single finger, clicks
    /// with several fingers on the screen are left out as well.
    /// </summary>
    public static IObservable<Button> OnClickAsObservableWithCheck(Button button) => new GuardedClicks(button);

    private sealed class GuardedClicks(Button button) : IObservable<Button>
    {
        public IDisposable Subscribe(IObserver<Button> observer) => new Subscription(button, observer);
    }

    private sealed class Subscription : IDisposable
    {
        private readonly Button button;
        private readonly IObserver<Button> observer;
        private double nextTime = double.NegativeInfinity;
        private bool hasBegun;

        public Subscription(Button button, IObserver<Button> observer)
        {
            (this.button, this.observer) = (button, observer);
            button.OnClick.Add(OnClick);
        }

        public void Dispose() => button.OnClick.Remove(OnClick);

        private void OnClick()
        {
            if (Game.Time.RealNow < nextTime) return;
            nextTime = Game.Time.RealNow + ThrottleSeconds;
            hasBegun |= Game.Input.TouchCount <= 1;
            if (hasBegun) observer.OnNext(button);
        }
    }
}
