namespace Vantor.SDK;

/// <summary>An entity that covers a part of the map and cannot be tapped.</summary>
public class EntityZoneHider : EntityBase
{
    public override void Init() => GetData<ComponentMapObjectData>().IsClickableSet(this, false, 5);

    /// <summary>Uncovers its part of the map when the flag is true.</summary>
    public void Suicide(bool flag)
    {
        if (flag)
            Destroy();
    }
}
