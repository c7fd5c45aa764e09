namespace Tivane.Engine;

/// <summary>Marks <see cref="AudioSource"/>s as belonging together. The client limits how many sounds of one group play at once.</summary>
public sealed class AudioMixerGroup : DataAsset;
