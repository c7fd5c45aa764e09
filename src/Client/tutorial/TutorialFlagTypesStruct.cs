namespace Tivane;

/// <summary>The help pages that the player has not seen yet; sent, those that he sees now.</summary>
public sealed class TutorialFlagTypesStruct : BaseStruct
{
    public List<FlagType> FlagTypes = [];
}
