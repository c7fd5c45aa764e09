using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Handles an event of a view that is being opened. The opening continues when the returned step has ended.</summary>
public delegate IEnumerator ViewAddDelegate(ViewLoadContext viewLoadEvent);

/// <summary>Handles an event of a view that is being closed. The closing continues when the returned step has ended.</summary>
public delegate IEnumerator ViewRemoveDelegate(ViewRemoveContext viewRemoveEvent);
