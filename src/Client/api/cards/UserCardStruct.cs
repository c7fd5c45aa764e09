namespace Tivane;

/// <summary>A card in the player's card list. Cards in the waiting room have the class <see cref="WaitingCardStruct"/>.</summary>
public sealed class UserCardStruct : UserCardBaseStruct;

public sealed class UserCardList : BaseList<UserCardStruct>;
