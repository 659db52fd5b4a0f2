namespace Vantor.SDK;

/// <summary>A cell that stores its data for the component that draws it.</summary>
public class PooledScrollPanelItem : SceneComponent, IPooledScrollPanelItem
{
    public virtual object Data { get; set; }

    public virtual void OnShow() { }

    public virtual void OnHide() { }
}
