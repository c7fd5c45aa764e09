namespace Tivane.Engine;

/// <summary>Sounds that belong together.</summary>
public sealed class AudioMixerGroup : DataAsset;
