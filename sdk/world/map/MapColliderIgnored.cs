namespace Vantor.SDK;

/// <summary>
/// Keeps the components on its object unchanged when a <see cref="MapCollider"/> above it changes its footprint.
/// </summary>
public class MapColliderIgnored : SceneComponent;
