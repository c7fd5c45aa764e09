using System.Collections;
using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the settings that belong to this device.</summary>
public sealed class LocalDataService : SingletonComponent<LocalDataService>
{
    private const string LocalDataKey = "LocalData";

    private static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    private LocalData? localData;

    /// <summary>The player knows that his settings don't last.</summary>
    private bool isTold;

    /// <summary>Shared by all: whoever changes a field calls <see cref="SaveData"/> then. None until the service is set up.</summary>
    public LocalData? Data => localData;

    public void SaveData()
    {
        Save(localData);
        if (!Game.Preferences.IsUnsaved) isTold = false;
        else if (!isTold) StartStep(TellUnsaved());
    }

    /// <summary>The same in the middle of a song, where nobody can be told anything.</summary>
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

    /// <summary>He goes on with what he has set, or makes room and has it saved.</summary>
    private IEnumerator TellUnsaved()
    {
        isTold = true;
        yield return Wait.Until(static () => ViewService.IsValid && !ViewService.Instance.IsOpening && !InputService.Instance.IsLocked);
        ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
        {
            TitleTextId = "Embed.Settings001",
            BodyTextId = "Embed.Settings002",
            isDisplayBackground = true,
            OnYes = () =>
            {
                Game.Preferences.Save();
                isTold = false;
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
