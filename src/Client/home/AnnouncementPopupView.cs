using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An announcement, which is a single picture. Of an event the favourite idol speaks.</summary>
public sealed class AnnouncementPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private Image backgroundImage = null!;
    [FromScene] private CharacterVoiceId[] voiceIds = [];
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        UserStruct? user = null;
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/userStruct", new UserStruct(), found => user = found);
        yield return backgroundImage.Load(PathHelper.AnnouncementBackGroundImagePath(context.HomeNotificationStruct.HomeNotificationId));
        if (context.HomeNotificationStruct.Type == HomeNotificationType.Event && Array.Find(voiceIds, line => line.characterId == user?.CharacterId) is { } line)
            CharacterVoiceService.Instance.Play(line.voiceId, int.Parse(line.characterId));
    }

    protected override void OnClose() => Close(context.OnClose);

    /// <summary>What an idol says.</summary>
    public sealed class CharacterVoiceId
    {
        public string characterId = "";
        public string voiceId = "";
    }

    public sealed class Context : TivaneViewContext
    {
        public HomeNotificationStruct HomeNotificationStruct = new();
        public Action? OnClose;
    }
}
