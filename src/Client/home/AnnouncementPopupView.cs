/*
 * When the view opens, it takes its context, then waits for the player's user data and for the
 * picture, in this order. The voice comes last, so that she doesn't speak before the picture has
 * finished loading.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows an announcement, which is a single picture. If it is about an event, the player's favourite idol speaks.</summary>
public sealed class AnnouncementPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private Image backgroundImage = null!;
    [FromScene] private CharacterVoiceId[] voiceIds = [];
    /// <summary>
    /// The empty one remains if the view opens without a context, so the later code needs no check
    /// for null.
    /// </summary>
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        UserStruct? user = null;
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/userStruct", new UserStruct(), found => user = found);
        yield return backgroundImage.Load(PathHelper.AnnouncementBackGroundImagePath(context.HomeNotificationStruct.HomeNotificationId));
        // Without user data, Play gets null instead of the favourite's id.
        if (context.HomeNotificationStruct.Type == HomeNotificationType.Event) CharacterVoiceService.Instance.Play(voiceIds, user?.CharacterId);
    }

    protected override void OnClose() => Close(context.OnClose);

    public sealed class Context : TivaneViewContext
    {
        public HomeNotificationStruct HomeNotificationStruct = new();
        public Action? OnClose;

        public override IEnumerator FillSample()
        {
            HomeNotificationStruct = new() { HomeNotificationId = "1", Type = HomeNotificationType.Event };
            yield break;
        }
    }
}
