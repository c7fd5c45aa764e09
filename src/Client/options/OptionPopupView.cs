using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The options, in three tabs. Changes take effect only when the player applies them, separately for each tab. Changes that weren't applied are lost
/// when the pop-up closes.
/// </summary>
public sealed class OptionPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private TabGroup tabGroup = null!;

    /// <summary>Indexed by <see cref="OptionType"/>.</summary>
    [FromScene] private SceneObject[] contents = [];
    [FromScene] private OptionSystemSettings systemSettings = null!;
    [FromScene] private OptionLiveSettings liveSettings = null!;
    [FromScene] private OptionNoticeSettings noticeSettings = null!;

    /// <summary>
    /// The tab beside the one for notifications. In the browser, which has no notifications, it is the last tab and gets the sprites <see
    /// cref="rightEndOnSprite"/> and <see cref="rightEndOffSprite"/>.
    /// </summary>
    [FromScene] private ImageToggle rightEndToggle = null!;
    [FromScene] private Sprite? rightEndOnSprite, rightEndOffSprite;
    private OptionType optionType;
    private UserOptionSettingsStruct? userOption;
    private DefaultOptionSettingsStruct? defaultOption;

    public enum OptionType
    {
        System = 0,
        Live = 1,
        Notice = 2,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        yield return APIHelper.SendOrFindCacheAsync("setting/get", new UserOptionSettingsStruct(PlatformHelper.PlatformType), option => userOption = option);
        systemSettings.Bind();
        liveSettings.Bind();
        noticeSettings.Bind();
        var data = LocalDataService.Instance.Data ?? new();
        systemSettings.Show(userOption!, data);
        liveSettings.Show(userOption!, data);
        noticeSettings.Show(userOption!);
        tabGroup.OnTabChange.Add(ShowTab);
        tabGroup.SelectedIndex = (int)context.OptionType;
        ShowTab(tabGroup.SelectedIndex);
        if (PlatformHelper.PlatformType == PlatformType.WebGl) HideNotice();
        tabGroup.Object.Active = context.IsSelectTab;
    }

    private void ShowTab(int index)
    {
        optionType = (OptionType)index;
        for (var i = 0; i < contents.Length; i++) contents[i].Active = i == index;
    }

    private void HideNotice()
    {
        tabGroup.SetTabVisibility((int)OptionType.Notice, false);
        (rightEndToggle.OnSprite, rightEndToggle.OffSprite) = (rightEndOnSprite, rightEndOffSprite);
    }

    private void OnApply() => StartStep(Apply());

    private IEnumerator Apply()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return optionType switch
        {
            OptionType.System => systemSettings.Apply(),
            OptionType.Live => liveSettings.Apply(),
            _ => noticeSettings.Apply(),
        };
    }

    private void OnClickDefaultSettingButton() => StartStep(ShowDefaults());

    private IEnumerator ShowDefaults()
    {
        if (defaultOption is null)
        {
            using var input = InputService.Instance.ScopeLock();
            yield return APIHelper.SendOrFindCacheAsync("setting/default", new DefaultOptionSettingsStruct(PlatformHelper.PlatformType),
                option => defaultOption = option);
        }
        if (optionType == OptionType.System) systemSettings.Show(defaultOption!, new());
        else if (optionType == OptionType.Live) liveSettings.Show(defaultOption!, new());
        else noticeSettings.Show(defaultOption!);
    }

    public sealed class Context : TivaneViewContext
    {
        public OptionType OptionType;

        /// <summary>Whether the player can switch to the other tabs.</summary>
        public bool IsSelectTab = true;
    }
}
