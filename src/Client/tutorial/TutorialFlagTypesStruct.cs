namespace Tivane;

/// <summary>
/// In the server's replies: the help pages that the player hasn't seen yet. In requests: the help pages that the player has just seen.
/// </summary>
public sealed class TutorialFlagTypesStruct : BaseStruct
{
    public List<FlagType> FlagTypes = [];
}
