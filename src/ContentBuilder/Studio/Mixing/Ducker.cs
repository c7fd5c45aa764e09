using Tivane.Studio.Scores;

namespace Tivane.Studio.Mixing;

/// <summary>Lowers the volume of other parts for a moment at each stroke of the kick drum, so that the drum is heard clearly.</summary>
public sealed class Ducker
{
    private const double Fall = 0.004;
    private const double Recovery = 0.075;

    private readonly float[] dip;

    public Ducker(IEnumerable<Note> drums, int length)
    {
        dip = new float[length];
        foreach (var kick in drums.Where(note => note.Text == "kick"))
        {
            // The volume starts to fall just before the stroke, because a sudden change would click.
            var start = Wave.Samples(kick.Start - Fall);
            for (var i = Math.Max(0, -start); i < Wave.Samples(0.5) && start + i < length; i++)
            {
                var time = (double)i / Wave.Rate;
                var depth = (float)(time < Fall ? time / Fall : Math.Exp(-Math.Pow((time - Fall) / Recovery, 1.5)));
                dip[start + i] = Math.Max(dip[start + i], depth * (float)kick.Force);
            }
        }
    }

    public void Apply(Wave wave, double amount)
    {
        for (var i = 0; i < wave.Length; i++)
        {
            var gain = 1 - dip[i] * (float)amount;
            wave.Left[i] *= gain;
            wave.Right[i] *= gain;
        }
    }
}
