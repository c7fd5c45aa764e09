namespace Tivane;

/// <summary>All that the books on the shelf hold, open or locked.</summary>
public sealed class BookTopStruct : BaseStruct
{
    public BookProfileList ProfileList = new();
    public BookVoiceList VoiceList = new();
    public BookCardList CardList = new();
    public BookStillList MainStillList = new();
    public BookStillList EventStillList = new();
}
