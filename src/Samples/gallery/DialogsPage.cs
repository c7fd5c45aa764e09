/*
 * Describes each dialog as a context object and passes it to Ask, which adds it to the
 * ViewService. The handlers don't wait for an answer: it comes back through the callbacks in the
 * context, which end in Say. Taps and holds call Say directly, without a dialog. The chest's
 * Locked flag links OnKey, which sets it, with OnChest, which chooses its remark by it.
 */
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Gallery page that opens a dialog of each kind. An idol comments on the player's answer.</summary>
public sealed class DialogsPage : Component
{
    [FromScene] private IShowsText? remark;
    [FromScene] private Hopping? idol;
    [FromScene] private StandardButton? chest;

    private void OnNotice() => Ask(new CommonConfirmView.CloseContext
    {
        TitleTextId = "Embed.GalleryNotice001",
        BodyTextId = "Embed.GalleryNotice002",
        OnRemoved = () => Say("Shh! She's smiling."),
    });

    private void OnPromise() => Ask(new CommonConfirmView.YesContext
    {
        TitleTextId = "Embed.GalleryPromise001",
        BodyTextId = "Embed.GalleryPromise002",
        BodyTextParameters = ["7:00"],
        OnYes = () => Say("A promise is a promise!"),
    });

    private void OnQuestion() => Ask(new CommonConfirmView.YesNoContext
    {
        TitleTextId = "Embed.GalleryQuestion001",
        BodyTextId = "Embed.GalleryQuestion002",
        OnYes = () => Say("Nine very small slices, then."),
        OnNo = () => Say("Good. It's mine!"),
    });

    /// <summary>
    /// The body consists of two parts with their own fonts, and each button carries its own
    /// callback instead of a shared OnYes or OnNo.
    /// </summary>
    private void OnChoice() => Ask(new CommonConfirmView.CustomConfirmContext
    {
        TitleTextId = "Embed.GalleryChoice001",
        BodyTextContexts =
        [
            new() { Font = FontColor.DarkGray, TextId = "Embed.GalleryChoice002" },
            new() { Font = FontColor.Red, TextId = "Embed.GalleryChoice003" },
        ],
        ButtonContexts =
        [
            new() { Color = CommonConfirmView.ButtonColor.Blue, TextId = "Embed.GalleryChoice004", OnClick = () => Say("La, la, laaa…") },
            new() { Color = CommonConfirmView.ButtonColor.Yellow, TextId = "Embed.GalleryChoice005", OnClick = () => Say("Everybody up!") },
            new()
            {
                Color = CommonConfirmView.ButtonColor.Red,
                TextId = "Embed.GalleryChoice006",
                Width = 160,
                OnClick = () => Say("I need more cake for that."),
            },
        ],
    });

    private void OnTap() => Say("Don't let go so soon!");

    private void OnHold() => Say("You held on! Well done.");

    /// <summary>
    /// The first remark can only appear if the button also reports taps while it is locked.
    /// </summary>
    private void OnChest() => Say(chest!.Locked ? "Locked. I hid the key well." : "My cake! Who told you?");

    private void OnKey(bool isHidden) => chest!.Locked = isHidden;

    /// <summary>
    /// Only writes to the log: it throws nothing itself, and the remark and the idol stay as they
    /// are.
    /// </summary>
    private void OnBreak() => Game.Log.Error("Somebody has sat down on the mixing desk.");

    /// <summary>
    /// Takes the base type, so each kind of context gets the background flag before the service
    /// receives it.
    /// </summary>
    private static void Ask(CommonConfirmView.BaseContext question)
    {
        question.isDisplayBackground = true;
        ViewService.Instance.AddView(question);
    }

    private void Say(string words)
    {
        remark!.Text = words;
        idol!.Hop();
    }
}
