/*
 * Finds the built-in asset named after this class and gives access to a copy of its TivaneConfig.
 */
using QIR.CORVANTE;

namespace Tivane;

public sealed class TivaneConfigProvider : ConfigProviderBase<TivaneConfigProvider, TivaneConfig>;
