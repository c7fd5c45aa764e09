namespace Tivane.Engine;

/// <summary>The list of options that a <see cref="DropDown"/> opens.</summary>
public sealed class DropDownList : Component
{
    /// <summary>
    /// Template of an option: a toggle with a text on it or below it, inside the layout group that arranges the options. The toggle of the chosen
    /// option is on.
    /// </summary>
    [FromScene] public Toggle? Item { get; set; }

    [FromScene] public ScrollView? Scroll { get; set; }

    internal void ScrollTo(int option, int count)
    {
        Game.Layout.Rebuild(Object);
        if (Scroll is { } scroll && count > 1) scroll.VerticalPosition = 1 - option / (count - 1f);
    }

    internal void Fill(IReadOnlyList<string> options, int chosen, Action<int> choose)
    {
        if (Item is not { } template) throw new InvalidOperationException($"{this} has no item; set it to the toggle that stands for an option.");
        for (var i = 0; i < options.Count; i++)
        {
            var option = i;
            var item = template.Object.Clone(setUp: copy => copy.Name = options[option]);
            if (item.GetBelow<IShowsText>(includeInactive: true) is { } text) text.Text = options[option];
            var toggle = item.Get<Toggle>()!;
            toggle.SetQuietly(i == chosen);
            // A click on the option that is already chosen turns its toggle off, but chooses this option all the same.
            toggle.OnValueChanged.Add(_ => choose(option));
            item.Active = true;
        }
        template.Object.Active = false;
    }
}
