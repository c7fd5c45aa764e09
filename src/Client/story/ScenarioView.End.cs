using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>What follows the last page.</summary>
public sealed partial class ScenarioView
{
    private void OnScenarioEnd() => ViewService.Instance.RemoveView(this);
}
