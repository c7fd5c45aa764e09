/*
 * Uses the shared episode entry for side stories, with nothing overridden.
 */
namespace Tivane;

public sealed class SideScenarioEpisodeObject : ScenarioEpisodeObject<SideScenarioStruct>;
