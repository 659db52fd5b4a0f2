namespace Vantor.Game;

/// <summary>The game has no offerwall service, so this is never ready.</summary>
public static class OfferwallQuestController
{
    /// <summary>It is never raised.</summary>
    public static event Action onUpdateData
    {
        add { }
        remove { }
    }

    public static UIQuestBox.Modes Status() => UIQuestBox.Modes.NotReady;

    public static void QuestButtonPressed() { }
}
