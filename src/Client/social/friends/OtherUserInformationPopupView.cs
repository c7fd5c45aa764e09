namespace Tivane;

/// <summary>Another player of a ranking.</summary>
public sealed class OtherUserInformationPopupView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        /// <summary>The ranking's song and difficulty.</summary>
        public string PlayMusicId = "";
        public RankingUserStruct? RankingUserStruct;
    }
}
