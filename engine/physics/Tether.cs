namespace Vantor.Engine;

/// <summary>Holds the <see cref="Debris"/> on its object where it is, until it is destroyed or switched off.</summary>
public sealed class Tether : SceneComponent;
