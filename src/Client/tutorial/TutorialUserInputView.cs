using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The form in which a new player enters names and a birthday. For names left empty, the default names are used.</summary>
public sealed class TutorialUserInputView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler
{
    /// <summary>A leap year, so that 29 February can be selected too.</summary>
    private const int yearBase = 2000;

    [FromScene] private StandardInputField familynameInputField = null!, firstnameInputField = null!, nicknameInputField = null!;
    [FromScene] private DropDown birthmonthDropdown = null!, birthdayDropdown = null!;
    [FromScene] private StandardButton decideButton = null!;
    [FromScene] private int defaultMonth = 1, defaultDay = 1;

    private int Month => birthmonthDropdown.Value + 1;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        Fill(birthmonthDropdown, 12, defaultMonth);
        FillDays(defaultDay);
        yield break;
    }

    /// <summary>Returns the data to send to the server. Empty names are replaced by the default names.</summary>
    public static NameAndBirthdayUpdateStruct MakeUpdate(string familyName, string firstName, string nickname, int month, int day) =>
        new(Or(firstName, "UserDefaultFirstName"), Or(familyName, "UserDefaultFamilyName"), Or(nickname, "UserDefaultNickName"),
            TimeHelper.ToUnixTime(new(yearBase, month, day)).ToString(CultureInfo.InvariantCulture));

    private static void Fill(DropDown list, int count, int chosen)
    {
        list.Options = [.. Enumerable.Range(1, count).Select(static number => number.ToString(CultureInfo.InvariantCulture))];
        list.SetQuietly(Math.Min(chosen, count) - 1);
    }

    private static string Or(string name, string defaultId) => name.Length > 0 ? name : LanguageService.Instance.Text(defaultId);

    private void FillDays(int chosen) => Fill(birthdayDropdown, DateTime.DaysInMonth(yearBase, Month), chosen);

    private void OnMonthChanged() => FillDays(birthdayDropdown.Value + 1);

    private void OnDecision()
    {
        var (month, day) = (Month, birthdayDropdown.Value + 1);
        var update = MakeUpdate(familynameInputField.Text, firstnameInputField.Text, nicknameInputField.Text, month, day);
        ViewService.Instance.AddView(new TutorialUserInputConfirmView.Context
        {
            Familyname = update.FamilyName,
            Firstname = update.FirstName,
            Nickname = update.Nickname,
            Birthmonth = month,
            Birthday = day,
            OnYes = () =>
            {
                // The form stays visible until the first story is loaded. With an enabled button it would look as if the player had to confirm again.
                decideButton.Interactable = false;
                // The step runs on the tutorial service, because the first story closes this screen.
                TutorialService.Instance.StartStep(GoOn(update));
            },
        });
    }

    private static IEnumerator GoOn(NameAndBirthdayUpdateStruct update)
    {
        using var input = InputService.Instance.ScopeLock();
        yield return APIService.Instance.SendAsync("tutorial/setnameandbirthday", update);
        yield return TutorialService.Instance.NextProgressViewCoroutine((int)TutorialProgress.InputUser, null);
    }

    public sealed class Context : TivaneViewContext;
}
