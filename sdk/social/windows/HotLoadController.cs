namespace Vantor.SDK;

/// <summary>Marks the owner of <see cref="UIHotLoad"/>. It has no behaviour.</summary>
public class HotLoadController : SceneComponent;
