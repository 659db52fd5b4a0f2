namespace Vantor.SDK;

/// <summary>The condition whose value has changed; its new value is in IsTrue.</summary>
public delegate void ConditionChangedDelegate(ICondition _sender);
