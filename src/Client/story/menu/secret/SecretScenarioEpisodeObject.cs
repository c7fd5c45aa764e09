/*
 * Uses the shared episode entry for secret stories, with nothing overridden.
 */
namespace Tivane;

public sealed class SecretScenarioEpisodeObject : ScenarioEpisodeObject<SecretScenarioStruct>;
