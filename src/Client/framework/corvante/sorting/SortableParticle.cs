/*
 * Sorts a particle system among the other targets, looking it up through Find at each access.
 */
namespace QIR.CORVANTE;

public sealed class SortableParticle : SortableObject
{
    protected override ISorted Sorted => Find<ParticleSystem>();
}
