namespace Vantor.Game;

/// <summary>Marks an object in a pile as the animated template of its entry.</summary>
public class SkeletonMarkerObjectData : PileGameObjectData;
