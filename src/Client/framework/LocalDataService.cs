using System.Collections;
using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Stores the settings that belong to this device instead of the player's account.</summary>
public sealed class LocalDataService : SingletonComponent<LocalDataService>
{
    private const string LocalDataKey = "LocalData";

    private static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    private LocalData? localData;

    /// <summary>Whether the player has already been told that the settings can't be saved.</summary>
    private bool isWarned;

    /// <summary>
    /// The settings, shared by all code that uses them. Call <see cref="SaveData"/> after changing a field. Null until the service is initialised.
    /// </summary>
    public LocalData? Data => localData;

    public void SaveData()
    {
        Save(localData);
        if (!Game.Preferences.IsUnsaved) isWarned = false;
        else if (!isWarned) StartStep(WarnUnsaved());
    }

    /// <summary>Saves the settings without telling the player when that fails. For use during a song, which a pop-up would interrupt.</summary>
    public void SaveDataQuietly() => Save(localData);

    internal void Save(LocalData? localData)
    {
        if (localData is null) return;
        localData.SaveChangeMonthTime ??= "";
        Game.Preferences.Set(LocalDataKey, JsonSerializer.Serialize(localData, Format));
        this.localData = localData;
    }

    internal LocalData GetLocalData()
    {
        var text = Game.Preferences.Get(LocalDataKey);
        if (text.Length == 0) return new();
        try
        {
            return JsonSerializer.Deserialize<LocalData>(text, Format) ?? new();
        }
        catch (JsonException exception)
        {
            Game.Log.Warning($"The device's settings can't be read and start anew: {exception.Message}");
            return new();
        }
    }

    /// <summary>Tells the player that the settings can't be saved, for example because the disk is full, and offers to try again.</summary>
    private IEnumerator WarnUnsaved()
    {
        isWarned = true;
        yield return Wait.Until(static () => ViewService.IsValid && !ViewService.Instance.IsOpening && !InputService.Instance.IsLocked);
        ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
        {
            TitleTextId = "Embed.Settings001",
            BodyTextId = "Embed.Settings002",
            isDisplayBackground = true,
            OnYes = () =>
            {
                Game.Preferences.Save();
                isWarned = false;
                SaveData();
            },
        });
    }

    protected override IEnumerator OnInitialize()
    {
        localData = GetLocalData();
        yield break;
    }
}
