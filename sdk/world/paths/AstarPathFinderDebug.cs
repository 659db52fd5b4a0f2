namespace Vantor.SDK;

/// <summary>Marks an object that belongs to <see cref="AstarPathFinder"/>. It has no behaviour.</summary>
public class AstarPathFinderDebug : SceneComponent;
