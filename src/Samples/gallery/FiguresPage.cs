/*
 * Plays one motion on all figures at once, in the selected outfit. The motion buttons built in
 * OnStart and the outfit handler lead to Show, which starts a loading step for each figure. The
 * fields keep the current motion, outfit and direction, so changing one leaves the others as they
 * are.
 */
using System.Collections;

namespace Tivane;

/// <summary>Gallery page with the small figures of all idols. A developer can select their outfit and their motion.</summary>
public sealed class FiguresPage : Component
{
    [FromScene] private List<SampleMotion> motions = [];

    /// <summary>The figures, in the order of the idols' numbers.</summary>
    [FromScene] private List<MiniCharacter> figures = [];
    [FromScene] private SceneObject rows = null!;
    [FromScene] private Template row = null!;

    private SampleMotion shown = new();
    private int outfit = 1;
    private bool isTurned;

    protected override void OnStart()
    {
        foreach (var motion in motions)
        {
            var button = row.Create<StandardButton>(rows, button => button.Object.Name = motion.Motion);
            button.Object.GetBelow<StandardText>()!.Text = motion.Title;
            button.OnClick.Add(() => Show(motion));
        }
        // Needs at least one motion in the list; the index throws otherwise.
        Show(motions[0]);
    }

    private void OnOutfit(int chosen)
    {
        outfit = chosen + 1;
        Show(shown);
    }

    private void OnTurn()
    {
        isTurned = !isTurned;
        foreach (var figure in figures) Turn(figure);
    }

    private void Show(SampleMotion motion)
    {
        shown = motion;
        // Steps of the previous choice must end first, or they could go on changing the same
        // figures.
        StopSteps();
        // The ID is the figure's number and a two-digit outfit: the third figure in outfit 1 gets
        // 301.
        for (var i = 0; i < figures.Count; i++) StartStep(Show(figures[i], $"{i + 1}{outfit:D2}", motion));
    }

    private IEnumerator Show(MiniCharacter figure, string dressId, SampleMotion motion)
    {
        // A figure that already wears this dress keeps its model, so a new motion alone loads no
        // character.
        if (figure.Character?.Name != dressId) yield return figure.SetLoadCharacterAsset(dressId, false);
        Turn(figure);
        // Clears every point, because the previous motion may have used points that the new one
        // leaves empty.
        foreach (var point in Enum.GetValues<AttachPoint>())
        {
            figure.ClearItem(point);
            figure.ClearEmotionAttach(point);
            figure.ClearParticle(point);
        }
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, motion.Type, figure.SetLoadedCharacterController);
        if (motion.Item.Length > 0) yield return figure.SetLoadCharacterItem(motion.Item, motion.ItemPoint, false);
        if (motion.Emotion.Length > 0) yield return figure.SetLoadCharacterEmotion(motion.Emotion, motion.EmotionPoint, false);
        if (motion.Particle.Length > 0) yield return figure.SetLoadCharacterParticle(motion.Particle, motion.ParticlePoint, false);
        figure.PlayBiginingMotion(motion.Motion);
    }

    private void Turn(MiniCharacter figure)
    {
        // Flips only a model whose direction differs from isTurned, so repeated calls change
        // nothing. A figure without a character is skipped here and turned once its step has
        // loaded one.
        if (figure.Character?.Transform is { } model && MiniCharacterHelper.IsTurned(model) != isTurned)
            model.Rotation = MiniCharacterHelper.FlipDirection(model);
    }
}
