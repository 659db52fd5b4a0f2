namespace Vantor.Game;

/// <summary>Lets lessons find the object that shows an order, in whichever window that is.</summary>
public static class OrderViews
{
    /// <summary>An order is shown by this object.</summary>
    public static event Action<QuestInfo, SceneObject> OnUpdate;

    /// <summary>Open windows answer by reporting all their orders again.</summary>
    public static event Action OnRefresh;

    public static void Report(QuestInfo order, SceneObject view) => OnUpdate?.Invoke(order, view);
    public static void CallOnRefresh() => OnRefresh?.Invoke();
}
