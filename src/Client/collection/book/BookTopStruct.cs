namespace Tivane;

/// <summary>Contents of all books on the bookshelf, including locked entries.</summary>
public sealed class BookTopStruct : BaseStruct
{
    public BookProfileList ProfileList = new();
    public BookVoiceList VoiceList = new();
    public BookCardList CardList = new();
    public BookStillList MainStillList = new();
    public BookStillList EventStillList = new();
}
