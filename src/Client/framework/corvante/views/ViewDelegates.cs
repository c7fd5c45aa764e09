using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Takes part in the opening of a view, which goes on when the step has ended.</summary>
public delegate IEnumerator ViewAddDelegate(ViewLoadContext viewLoadEvent);

/// <summary>Takes part in the closing of a view, which goes on when the step has ended.</summary>
public delegate IEnumerator ViewRemoveDelegate(ViewRemoveContext viewRemoveEvent);
