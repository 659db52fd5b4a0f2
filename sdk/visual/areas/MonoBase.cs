namespace Vantor.SDK;

/// <summary>Does nothing by itself: others run routines on it that shall end with its object.</summary>
public class MonoBase : SceneComponent;
