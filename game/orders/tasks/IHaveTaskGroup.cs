namespace Vantor.Game;

/// <summary>A part of a window that shows groups of orders.</summary>
public interface IHaveTaskGroup : IUIElement
{
    TaskGroup[] GetTaskGroups();
}
