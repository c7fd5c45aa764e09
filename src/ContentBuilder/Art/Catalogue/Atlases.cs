/*
 * Gives each shared texture path one name, so that pictures meant for the same texture can't drift
 * apart through a misspelt path. Pictures belong together when they carry the same path, and
 * moving a picture to another constant moves it to another texture.
 */
namespace Tivane.Art.Catalogue;

/// <summary>Paths of the textures that several pictures share. Pictures that are shown at the same time are in the same texture.</summary>
internal static class Atlases
{
    public const string Interface = "Tivane/Common/Image/Interface.atlas";
    public const string Idols = "Tivane/Common/Image/Idols.atlas";
    public const string Jackets = "Tivane/Common/Image/Jackets.atlas";
    public const string Songs = "Tivane/View/LiveSelect/Songs.atlas";
    public const string SmallCards = "Tivane/Card/Small/Cards.atlas";
    public const string MedalShop = "Tivane/View/MedalShop/Image/MedalShop.atlas";
    public const string Items = "Tivane/Item/Frame/Items.atlas";
    public const string Title = "Tivane/Title/Title.atlas";
    public const string SportsDay = "Tivane/Gallery/SportsDay.atlas";
    public const string Gallery = "Tivane/Gallery/Gallery.atlas";
    public const string Scenario = "Tivane/View/Scenario/Image/Scenario.atlas";
    public const string Home = "Tivane/Home/Home.atlas";
    public const string Offers = "Tivane/View/Offer/Offers.atlas";
    public const string Live = "Tivane/Live/Live.atlas";
    public const string LiveWords = "Tivane/Live/Words.atlas";
    public const string LiveShouts = "Tivane/Live/Shouts.atlas";
    /// <summary>
    /// A constant's name need not match its folder: the lottery textures lie under Gacha, so paths
    /// must be looked up here and not derived from the names.
    /// </summary>
    public const string Lottery = "Tivane/View/Gacha/Image/Lottery.atlas";
    public const string LotteryShow = "Tivane/View/Gacha/Effect/Image/Show.atlas";
    public const string Ranks = "Tivane/Live/Ranks.atlas";
    public const string Stage = "Tivane/Live/Stage.atlas";
}
