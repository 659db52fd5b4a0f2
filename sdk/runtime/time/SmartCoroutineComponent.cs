namespace Vantor.SDK;

/// <summary>The component whose routines <see cref="SmartCoroutine"/> runs.</summary>
public class SmartCoroutineComponent : SceneComponent;
