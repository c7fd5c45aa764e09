namespace Tivane;

/// <summary>A card in the waiting room, which holds the cards that the player keeps outside the limited card list.</summary>
public sealed class WaitingCardStruct : UserCardBaseStruct;

public sealed class WaitingCardList : BaseList<WaitingCardStruct>;
