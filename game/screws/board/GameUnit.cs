namespace Vantor.Game;

/// <summary>The base of the loose parts of a screw level.</summary>
public abstract class GameUnit : SceneComponent;
