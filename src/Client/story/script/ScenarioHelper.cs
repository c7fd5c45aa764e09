using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Reads the parameters of the commands in a story's script, and finds out which packages and packs the script needs.</summary>
public static class ScenarioHelper
{
    /// <param name="index">Position of the parameter to read.</param>
    /// <param name="defaultValue">Returned for a missing parameter. If null, a missing parameter throws an exception.</param>
    /// <param name="errorMessage">Name of the calling method, for the exception's message.</param>
    public static string GetString(List<string> parameters, int index, string? defaultValue, string errorMessage) =>
        index < parameters.Count ? parameters[index] : defaultValue ?? throw Missing(index, errorMessage);

    public static int GetInt(List<string> parameters, int index, int? defaultValue, string errorMessage) =>
        Get(parameters, index, defaultValue, errorMessage, nameof(GetInt),
            static text => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null);

    public static bool GetBool(List<string> parameters, int index, bool? defaultValue, string errorMessage) =>
        Get(parameters, index, defaultValue, errorMessage, nameof(GetBool), static text => bool.TryParse(text, out var isOn) ? isOn : null);

    /// <summary>Reads an enum member, written as its name or its number.</summary>
    public static T GetEnum<T>(List<string> parameters, int index, T? defaultValue, string errorMessage) where T : struct, Enum =>
        Get(parameters, index, defaultValue, errorMessage, $"GetEnum<{typeof(T).Name}>",
            // Texts with commas are rejected: Enum.TryParse would accept them and combine several members into one value.
            static text => !text.Contains(',') && Enum.TryParse<T>(text, out var value) ? value : null);

    public static string GetBackgroundAssetPath(int id) => $"Tivane/ScenarioBackground/{id}/{id}.png";

    public static string GetStillAssetPath(int id) => PathHelper.StillLargePath(id.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Adds the names of all asset packages, and of all packs with sounds ("Verdo" in the code), that a script needs to the two lists. Names that no
    /// index contains are left out, and so are voices while they are muted.
    /// </summary>
    public static void GetUseScenarioAssetNames(ScenarioPlayStruct scenarioPlayStruct, List<string> assetBundleNames, List<string> verdoNames)
    {
        if (APIHelper.IsSettingId(scenarioPlayStruct.ScenarioId)) AddVoices($"Voice/Scenario/{scenarioPlayStruct.ScenarioId}.acb");
        foreach (var command in scenarioPlayStruct.CommandList.ListData)
        {
            if (!ScenarioScript.Commands.TryGetValue(command.CommandName, out var forms)) continue;
            foreach (var (form, value) in forms.Zip(command.Parameters))
            {
                if (form.Kind == ScenarioParameterKind.Voice) AddVoices(BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, value));
                else if (form.Kind == ScenarioParameterKind.Noise)
                    verdoNames.Add(BindoraService.Instance.GetVerdoName(BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, value)));
                else if (form.Kind == ScenarioParameterKind.Music) verdoNames.Add(BindoraService.Instance.GetVerdoName(SoundHelper.GetCueSheetName(value)));
                else assetBundleNames.AddRange(PicturesOf(form.Kind, value).Select(AssetBundleService.Instance.GetAssetBundleName));
            }
        }
        Clean(assetBundleNames);
        Clean(verdoNames);

        void AddVoices(string cueSheet)
        {
            if (cueSheet.Length == 0 || LocalDataService.Instance.Data!.IsMuteVoice) return;
            verdoNames.Add(BindoraService.Instance.GetVerdoName(cueSheet));
            var mouths = SoundHelper.GetLipSyncAssetBundleNameByCueSheetName(cueSheet);
            if (AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, mouths) is not null) assetBundleNames.Add(mouths);
        }
    }

    /// <summary>
    /// Requests a story's script from the server, and asks the player about a necessary download. If the story's period has ended since it was
    /// listed, the server sends no script and a pop-up says so.
    /// </summary>
    /// <param name="onReady">Called with the script when the story can begin.</param>
    /// <param name="onCancel">Called when the player declines the download.</param>
    /// <param name="onEnded">Called when the player closes the pop-up that says that the period has ended.</param>
    public static IEnumerator RequestScript(string scenarioId, Action<ScenarioPlayStruct> onReady, Action? onCancel, Action onEnded)
    {
        ScenarioPlayStruct? script = null;
        yield return APIService.Instance.SendAsync("scenario/play", new ScenarioPlayStruct(scenarioId), reply => script = reply);
        if (script!.StatusCode != StatusCode.Error) ScenarioConfirmIfAssetDownload(script, () => onReady(script), onCancel);
        else ViewService.Instance.AddView(new CommonConfirmView.CloseContext
        {
            TitleTextId = "ScenarioSelect032",
            BodyTextId = "ScenarioSelect033",
            isDisplayBackground = true,
            OnRemoved = onEnded,
        });
    }

    /// <summary>On iOS, asks the player before a story's data is downloaded. On other platforms the story goes on at once.</summary>
    public static void ScenarioConfirmIfAssetDownload(ScenarioPlayStruct scenarioPlayStruct, Action? onAction, Action? onCancel)
    {
        if (PlatformHelper.PlatformType != PlatformType.Ios)
        {
            onAction?.Invoke();
            return;
        }
        var (packages, packs) = (new List<string>(), new List<string>());
        GetUseScenarioAssetNames(scenarioPlayStruct, packages, packs);
        ResourceService.Instance.ConfirmIfAssetDownload([.. packages], [.. packs], onAction, onCancel);
    }

    private static IEnumerable<string> PicturesOf(ScenarioParameterKind kind, string value)
    {
        _ = int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id);
        return kind switch
        {
            ScenarioParameterKind.Body when id != 0 => [StandCharacterHelper.GetStandCharacterBodyPath(id)],
            ScenarioParameterKind.Face when id != 0 => Enum.GetValues<Blinks>()
                .SelectMany(blink =>
                    new[] { StandCharacterHelper.GetStandCharacterEyePath(id, blink), StandCharacterHelper.GetStandCharacterMouthPath(id, blink) }),
            ScenarioParameterKind.Overlay when value.Length > 0 => [StandCharacterHelper.GetStandCharacterOptionPath(value)],
            ScenarioParameterKind.Background when id != 0 => [GetBackgroundAssetPath(id)],
            ScenarioParameterKind.Still when id != 0 => [GetStillAssetPath(id)],
            ScenarioParameterKind.Picture => [value],
            _ => [],
        };
    }

    private static void Clean(List<string> names)
    {
        string[] cleaned = [.. names.Where(static name => name.Length > 0).Distinct()];
        names.Clear();
        names.AddRange(cleaned);
    }

    private static T Get<T>(List<string> parameters, int index, T? defaultValue, string errorMessage, string reader, Func<string, T?> read) where T : struct
    {
        if (index >= parameters.Count) return defaultValue ?? throw Missing(index, errorMessage);
        return read(parameters[index]) ?? defaultValue ?? throw new ArgumentException($"{errorMessage} : {reader} error value is [{parameters[index]}]");
    }

    private static ArgumentException Missing(int index, string errorMessage) => new($"{errorMessage} : Argument less error index is [{index}]");
}
