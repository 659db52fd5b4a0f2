namespace Vantor.SDK;

/// <summary>Holds a waypoint path in a scene or a template.</summary>
public class UnitPathMono : SceneComponent, IUnitPathContainer
{
    public UnitPath Path = new();

    UnitPath IUnitPathContainer.Path => Path;

    protected override void WhenCreated() => Path.Init();
}
