namespace Vantor.SDK;

/// <summary>Keeps what stands on its object as it is when a <see cref="MapCollider"/> above it changes its footprint.</summary>
public class MapColliderIgnored : SceneComponent;
