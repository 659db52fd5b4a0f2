namespace Vantor.SDK;

/// <summary>A cell that keeps its data for whoever draws them.</summary>
public class PooledScrollPanelItem : SceneComponent, IPooledScrollPanelItem
{
    public virtual object Data { get; set; }

    public virtual void OnShow() { }

    public virtual void OnHide() { }
}
