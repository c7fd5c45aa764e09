using System.Numerics;

namespace Tivane;

/// <summary>Shows the effects of a story: particles such as rain, and filters over the whole stage.</summary>
public sealed class ScenarioEffectManager : Component, ScenarioPlayer.IScenarioCommandManager
{
    private readonly ScenarioSnapshots<OrderedDictionary<string, EffectLog>> logs = new(static last => new(last));
    private readonly Dictionary<string, SceneObject> particles = [];

    /// <summary>Draws the whole stage into one picture, to which the material of a filter is applied.</summary>
    [FromScene] private LayerPicture postProcessing = null!;
    [FromScene] private PostProfilePair[] postProfiles = [];
    [FromScene] private ParticlePair[] particlePairs = [];
    [FromScene] private SceneObject frontParticleRoot = null!, backParticleRoot = null!;

    public enum EffectType
    {
        /// <summary>A filter over the whole stage, for example for a memory. Only one is active at a time.</summary>
        PostEffect = 0,

        /// <summary>Particles, for example rain.</summary>
        Particle = 1,
    }

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands => [new("Effect", new(CommandEffect, BackLog))];

    public void Reset()
    {
        StopPostProcess();
        foreach (var name in particles.Keys.ToArray()) StopParticle(name);
        logs.Clear();
    }

    private IScenarioCommanded? CommandEffect(int index, List<string> parameters, bool skip)
    {
        var name = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandEffect));
        var isOn = ScenarioHelper.GetBool(parameters, 1, true, nameof(CommandEffect));
        var isFront = ScenarioHelper.GetBool(parameters, 2, true, nameof(CommandEffect));
        var parameter = ScenarioHelper.GetString(parameters, 3, "", nameof(CommandEffect));
        var type = ScenarioHelper.GetEnum<EffectType>(parameters, 4, EffectType.Particle, nameof(CommandEffect));
        var place =
            new Vector3(ScenarioHelper.GetInt(parameters, 5, 0, nameof(CommandEffect)), ScenarioHelper.GetInt(parameters, 6, 0, nameof(CommandEffect)), 0);
        if (type == EffectType.PostEffect)
        {
            if (isOn) PlayPostProcess(name);
            else StopPostProcess();
            var now = logs.Add(index);
            foreach (var last in now.Where(static effect => effect.Value.EffectType == EffectType.PostEffect).ToArray()) now.Remove(last.Key);
            if (isOn) now[name] = new(type, parameter, false, place);
        }
        else if (type == EffectType.Particle)
        {
            if (particles.ContainsKey(name) == isOn) throw new ArgumentException(isOn ? $"There is {name} already." : $"There is no {name} to end.");
            if (isOn) PlayParticle(name, isFront, place);
            else StopParticle(name);
            var now = logs.Add(index);
            if (isOn) now[name] = new(type, parameter, isFront, place);
            else now.Remove(name);
        }
        return null;
    }

    /// <summary>Applies the filter with this name to the whole stage. If the name is unknown, the current filter stays.</summary>
    private void PlayPostProcess(string name)
    {
        if (Array.Find(postProfiles, profile => profile.EffectName == name) is not { } found) return;
        postProcessing.Get<RawImage>()!.Material = found.PostProcessingProfile;
        postProcessing.IsOn = true;
    }

    private void StopPostProcess() => postProcessing.IsOn = false;

    private void PlayParticle(string name, bool isFront, Vector3 place)
    {
        if (Array.Find(particlePairs, pair => pair.EffectName == name) is not { } found) return;
        var effect = particles[name] = found.Template.Create(isFront ? frontParticleRoot : backParticleRoot);
        effect.Transform.WorldPosition = place;
    }

    private void StopParticle(string name)
    {
        if (particles.Remove(name, out var effect)) effect.Destroy();
    }

    private void BackLog(int index)
    {
        var last = logs.Back(index) ?? [];
        if (last.FirstOrDefault(static effect => effect.Value.EffectType == EffectType.PostEffect).Key is { } look) PlayPostProcess(look);
        else StopPostProcess();
        foreach (var name in particles.Keys.Where(name => !last.ContainsKey(name)).ToArray()) StopParticle(name);
        foreach (var (name, effect) in last)
            if (effect.EffectType == EffectType.Particle && !particles.ContainsKey(name)) PlayParticle(name, effect.IsFront, effect.Position);
    }

    public sealed class PostProfilePair
    {
        public string EffectName = "";
        public Material PostProcessingProfile = null!;
    }

    public sealed class ParticlePair
    {
        public string EffectName = "";
        public Template Template = null!;
    }

    /// <param name="EffectType">Filter or particles.</param>
    /// <param name="Parameter">Fourth parameter of the Effect command. It is stored, but no effect uses it.</param>
    /// <param name="IsFront">Whether the particles are drawn in front of the idols.</param>
    /// <param name="Position">Position of the particles in the world.</param>
    private sealed record EffectLog(EffectType EffectType, string Parameter, bool IsFront, Vector3 Position);
}
