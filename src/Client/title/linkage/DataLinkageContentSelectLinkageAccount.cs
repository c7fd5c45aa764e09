using System.Collections;

namespace Tivane;

/// <summary>Asks the player with which account this device should continue: the current one or the one from the other device.</summary>
public sealed class DataLinkageContentSelectLinkageAccount : DataLinkageContentBase
{
    [FromScene] private DataLinkageAccountPanel sourceAccount = null!, currentAccount = null!;

    private bool isShown;

    public override bool IsReady => isShown;

    public override void Initialize(DataLinkageManager manager)
    {
        base.Initialize(manager);
        StartStep(FindAccounts());
    }

    private IEnumerator FindAccounts()
    {
        DataLinkageReadStruct reply = null!;
        yield return APIService.Instance.SendAsync("linkage/get-account",
            new DataLinkageReadStruct { LinkageId = manager.LinkageId, Token = manager.Token, Password = manager.Password }, received => reply = received);
        if (reply.StatusCode != StatusCode.OK || reply.Source.UserId.Length == 0)
            DataLinkageManager.ShowMessage("Embed.Linkage038", manager.OnCancel);
        else if (reply.Source.UserId == reply.Current.UserId || reply.Source.UserId == UserService.Instance.StructCache.Get<UserStruct>()?.PlayerId)
            DataLinkageManager.ShowMessage("Embed.Linkage045", manager.OnCancel);
        else
        {
            var isFirst = manager.SelectedUserStruct is null;
            (manager.Current, manager.Source) = (reply.Current, reply.Source);
            // Without an account of its own, this device can only take the other device's account, so that is selected automatically. But not when
            // the player has come back from the next step, as that step would open again at once.
            if (reply.Current.UserId.Length == 0 && isFirst) OnClickSourceAccount();
            else Show();
        }
    }

    private void Show()
    {
        sourceAccount.Show(manager.Source, manager.SourcePlatform);
        currentAccount.Show(manager.Current, "");
        isShown = true;
    }

    private void OnClickSourceAccount() => Choose(manager.Source, manager.SourcePlatform);

    private void OnClickCurrentAccount() => Choose(manager.Current, ThisPlatform);

    private void Choose(DataLinkageUserStruct account, string platform)
    {
        if (IsFinished) return;
        (manager.SelectedUserStruct, manager.SelectedPlatform) = (account, platform);
        IsFinished = true;
        manager.OnNext();
    }
}
