namespace Vantor.SDK;

/// <summary>Knows which items the open goals of one feature need. List it in <see cref="ItemTargets"/>.</summary>
public abstract class AbstractTargetsSetter : SceneComponent
{
    public abstract event Action OnTargetsChanged;

    public abstract void Init();
    public abstract void DeInit();
    public abstract bool Contains(ItemData item);
}
