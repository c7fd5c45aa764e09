/*
 * Fills the profile page of an opened idol file. BuildPage calls SetProfile whenever it shows this
 * page, and SetProfile ends with the ratings. The labels come from Character and the ratings from
 * context.ProfileList; both are looked up through selectedId, which must be set first.
 */
namespace Tivane;

public sealed partial class BookIdolFileView
{
    [FromScene] private StandardText nameText = null!, gradeText = null!, birthdayText = null!, heightText = null!, bloodTypeText = null!, cvText = null!;
    [FromScene] private StandardText likeText = null!, badText = null!, hobbyText = null!, skillText = null!, personalityText = null!;

    /// <summary>
    /// Names of the categories in which the idol is rated. Each has a row of stars: <see cref="item1List"/> belongs to the first, and so on.
    /// </summary>
    [FromScene] private List<StandardText> viewpointText = [];
    [FromScene] private List<ImageToggle> item1List = [], item2List = [], item3List = [], item4List = [], item5List = [];

    private void SetProfile()
    {
        var character = Character;
        // Cv is looked up as a text itself, then inserted into another text, which Write can't do
        // with its single id.
        cvText.Text = character is null ? "" : LanguageService.Instance.Text("BookIdolFile005", LanguageService.Instance.Text(character.Cv));
        foreach (var (label, textId) in ((StandardText, string?)[])
        [
            (nameText, character?.NameAlphabet), (gradeText, character?.SchoolYear), (birthdayText, character?.Birthday), (heightText, character?.Height),
            (bloodTypeText, character?.BloodType),
            (likeText, character?.Favorite), (badText, character?.Dislike), (hobbyText, character?.Hobby), (skillText, character?.SpecialSkill),
            (personalityText, character?.Personality),
        ]) Write(label, textId);
        SetViewpoints();
    }

    private void SetViewpoints()
    {
        var viewpoints = context.ProfileList.Find(profile => profile.CharacterId == SelectedKey)?.ViewpointList.ListData ?? [];
        // The row number links stars, label and viewpoint, so viewpointText needs at least five
        // labels.
        foreach (var (row, stars) in ((List<ImageToggle>[])[item1List, item2List, item3List, item4List, item5List]).Index())
        {
            // Null when the idol has no profile or fewer viewpoints than rows; the row is then
            // emptied and its stars hidden.
            var viewpoint = viewpoints.ElementAtOrDefault(row);
            Write(viewpointText[row], viewpoint?.Viewpoint);
            foreach (var (i, star) in stars.Index())
            {
                star.Object.Active = viewpoint is not null;
                // A Value of 3 lights stars 0, 1 and 2; comparing with null gives false.
                star.IsOn = i < viewpoint?.Value;
            }
        }
    }
}
