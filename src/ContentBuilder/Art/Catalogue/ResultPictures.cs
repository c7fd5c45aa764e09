using Tivane.Art.Live;

namespace Tivane.Art.Catalogue;

/// <summary>Words on the result screen of a live, and the factors by which a boost multiplies its rewards.</summary>
internal static class ResultPictures
{
    public static IEnumerable<Picture> All =>
    [
        Word("Result/clear", 470, 90, "LIVE CLEAR!", 72), Word("Result/combo", 150, 42, "COMBO", 34),
        Word("Boost/TwoBoost", 76, 52, "×2", 46), Word("Boost/ThreeBoost", 76, 52, "×3", 46),
    ];

    private static Picture Word(string name, float width, float height, string word, float size) => new($"Tivane/View/LiveSelect/{name}.png", width, height, canvas =>
    {
        canvas.Translate(width / 2, height / 2);
        Judgement.Shout(canvas, word, size);
    })
    { Atlas = Atlases.Songs, Reach = 24 };
}
