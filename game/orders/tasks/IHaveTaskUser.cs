namespace Vantor.Game;

/// <summary>A part of a window that shows an owner of orders.</summary>
public interface IHaveTaskUser : IUIElement
{
    ITaskUserEx GetTaskUser();
}
