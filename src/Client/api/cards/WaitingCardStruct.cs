namespace Tivane;

/// <summary>A card in the waiting room.</summary>
public sealed class WaitingCardStruct : UserCardBaseStruct;

public sealed class WaitingCardList : BaseList<WaitingCardStruct>;
