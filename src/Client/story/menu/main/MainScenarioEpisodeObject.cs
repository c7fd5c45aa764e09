/*
 * Uses the shared episode entry for main stories, with nothing overridden.
 */
namespace Tivane;

public sealed class MainScenarioEpisodeObject : ScenarioEpisodeObject<MainScenarioStruct>;
