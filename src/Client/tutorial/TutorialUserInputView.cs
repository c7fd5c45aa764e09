using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Where a new player gives his names and his birthday. What he leaves empty gets the name that stands there already.</summary>
public sealed class TutorialUserInputView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler
{
    /// <summary>A leap year, so that everybody finds his day.</summary>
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

    /// <summary>What the server is told. A name left empty, or made of blanks, is the one that everybody has who gives none.</summary>
    public static NameAndBirthdayUpdateStruct MakeUpdate(string familyName, string firstName, string nickname, int month, int day) =>
        new(Or(firstName, "UserDefaultFirstName"), Or(familyName, "UserDefaultFamilyName"), Or(nickname, "UserDefaultNickName"),
            TimeHelper.ToUnixTime(new(yearBase, month, day)).ToString(CultureInfo.InvariantCulture));

    private static void Fill(DropDown list, int count, int chosen)
    {
        list.Options = [.. Enumerable.Range(1, count).Select(static number => number.ToString(CultureInfo.InvariantCulture))];
        list.SetQuietly(Math.Min(chosen, count) - 1);
    }

    private static string Or(string name, string defaultId) => !string.IsNullOrWhiteSpace(name) ? name : LanguageService.Instance.Text(defaultId);

    private void FillDays(int chosen) => Fill(birthdayDropdown, DateTime.DaysInMonth(yearBase, Month), chosen);

    private void OnMonthChanged() => FillDays(birthdayDropdown.Value + 1);

    private void OnClickBackkey() => TitleView.AskToQuit();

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
                // The form is seen until the story is loaded, and must not seem to ask again.
                decideButton.Interactable = false;
                // The first story takes this screen's place, so the step must not be one of its own.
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
