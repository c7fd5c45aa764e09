namespace Tivane;

/// <summary>A card in the card list.</summary>
public sealed class UserCardStruct : UserCardBaseStruct;

public sealed class UserCardList : BaseList<UserCardStruct>;
