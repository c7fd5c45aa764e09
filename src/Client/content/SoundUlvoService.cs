using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the loaded cue sheets and the players of each sound group.</summary>
public sealed class SoundUlvoService : SingletonComponent<SoundUlvoService>;
