namespace Vantor.SDK;

/// <summary>Something that is attached to an area, such as its price tag.</summary>
public class AreaPrefab : SceneComponent
{
    public Area Owner;

    public void Init(Area owner)
    {
        Owner = owner;
        Init();
    }

    public virtual void Init() { }
}
