namespace Vantor.SDK;

/// <summary>An empty component on which other code runs coroutines that should end with its object.</summary>
public class MonoBase : SceneComponent;
