namespace Vantor.SDK;

/// <summary>Opens windows for entities. Each method returns the window, or null when there is none of that class.</summary>
public static class ExGUIManager
{
    public static T OpenWindow<T>(this GUIManager manager, EntityBase entity) where T : EntityWindowBase
    {
        var window = manager.GetWindow<T>();
        if (window != null)
            window.Open(entity);
        return window;
    }

    /// <summary>Opens the window when the player is free.</summary>
    public static T OpenWindowQueued<T>(this GUIManager gui, EntityBase entity, Delay.Priority priority = Delay.Priority.Normal)
        where T : EntityWindowBase => OpenWindowQueued<T>(gui, entity, Delay.Condition.Defaults, priority);

    /// <summary>Opens the window when the conditions hold, unless the entity is gone by then.</summary>
    public static T OpenWindowQueued<T>(this GUIManager gui, EntityBase entity, IList<Delay.Condition> conditions,
        Delay.Priority priority = Delay.Priority.Normal) where T : EntityWindowBase
    {
        var window = gui.GetWindow<T>();
        Delay.Queue.CallInQueue(() =>
        {
            if (window != null && entity != null)
                window.Open(entity);
        }, conditions, priority);
        return window;
    }
}
