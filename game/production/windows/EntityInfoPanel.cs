namespace Vantor.Game;

/// <summary>A part of an entity's window that another feature fills, such as the offer of an upgrade. It hides itself when it has nothing to show.</summary>
public abstract class EntityInfoPanel : SceneComponent
{
    public abstract void Init(EntityBase entity, WindowBase window, bool reopenWindow);
}
