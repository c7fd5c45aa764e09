/*
 * Fills one row of the friend list and passes the row's button clicks and taps on to the manager.
 * SetUp stores the player and the manager, then writes the texts and picks the buttons. The click
 * handlers all go through Do, which hands those two stored values to the chosen manager method.
 */
using System.Globalization;

namespace Tivane;

/// <summary>A row in the friend list, for one player.</summary>
public sealed class FriendObject : Component
{
    [FromScene] private Image favoriteCardIcon = null!;
    [FromScene] private StandardText rank = null!, nickname = null!, comments = null!, lastLoginDate = null!;

    /// <summary>The buttons of the row, one group for each kind of list: friends, received requests and sent requests.</summary>
    [FromScene] private List<TypeButtonPair> buttons = [];
    private FriendStruct? data;
    private FriendManager? manager;

    public void SetUp(FriendType type, FriendStruct data, FriendManager manager)
    {
        (this.data, this.manager) = (data, manager);
        // An empty card id loads nothing, so the image stays as it was.
        if (data.CardId.Length > 0) favoriteCardIcon.Load(PathHelper.SmallCardIconPath(data.CardId));
        rank.Text = data.Rank.ToString(CultureInfo.InvariantCulture);
        nickname.Text = data.Nickname;
        comments.Text = data.Comments;
        lastLoginDate.Text = TimeHelper.GetLastLoginDate(data.LastLoginAt);
        // A group whose type matches is switched on and the others off, so a reused row can change
        // lists.
        foreach (var pair in buttons) pair.ButtonParent!.Active = pair.Type == type;
    }

    private void OnClickCancel() => Do(static (manager, data) => manager.ConfirmCancel(data));

    private void OnClickApprove() => Do(static (manager, data) => manager.ConfirmApprove(data));

    private void OnClickDisapprove() => Do(static (manager, data) => manager.ConfirmDisapprove(data));

    private void OnClickRelease() => Do(static (manager, data) => manager.ConfirmRelease(data));

    private void OnTapObject() => Do(static (manager, data) => manager.ShowDetail(data));

    /// <summary>
    /// Until SetUp has run, both fields are null and a click does nothing.
    /// </summary>
    private void Do(Action<FriendManager, FriendStruct> action)
    {
        if (manager is not null && data is not null) action(manager, data);
    }

    public sealed class TypeButtonPair
    {
        [FromScene] public FriendType Type;
        [FromScene] public SceneObject? ButtonParent;
    }
}
