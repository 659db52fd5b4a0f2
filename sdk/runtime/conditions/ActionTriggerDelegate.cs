namespace Vantor.SDK;

public delegate void ActionTriggerDelegate();
